/*
 * Plays drawn animations. The art's time line is read once and shared, while each clip keeps a
 * frame number and nodes of its own. On the stage the beat calls step(), and both steps and jumps
 * go through show(), which finds the stretch for the frame and then either puts in a nested clip
 * that goes round by itself or has showParts() put in, take out and pose the parts. Putting a
 * child in or out may run code that calls show() again, so state is written before the tree
 * changes, and shows_ tells an outer call that it's out of date.
 */
#include "platform/clip/Clip.h"

#include <algorithm>

#include "platform/base/Guard.h"
#include "platform/stage/Stage.h"

namespace {

const bool knowsClip = Art::addClass<Clip>("Clip", /*onlyShows=*/true);

// Goes depth first, an outer clip before those in it. The container itself isn't visited, so
// callers treat it on their own.
void forEachClip(const Container& container, const std::function<void(Clip&)>& call) {
  auto children = container.children();
  for (const Ref<Node>& child : children) {
    if (auto* clip = dynamic_cast<Clip*>(child.get())) call(*clip);
    if (const Container* inner = child->asContainer()) forEachClip(*inner, call);
  }
}

}  // namespace

/// Steps all clips on the stage, parents before what's inside them.
class Clip::Beat : public Object {
 public:
  static Beat& get() {
    static Ref<Beat> beat = make<Beat>();
    return *beat;
  }

  void add(Clip* clip) {
    // A plain pointer that doesn't keep the clip alive, so each clip must take itself out before
    // it dies.
    clips_.push_back(clip);
    // Sorting waits for the next step, so a hundred clips added at once cost one sort.
    sorted_ = false;
    Stage::get().sigClips.add(this, &Beat::step);
  }
  void remove(Clip* clip) { std::erase(clips_, clip); }

 private:
  void step() {
    if (!sorted_) {
      // Stable, so clips at the same depth step in the order in which they came in.
      std::stable_sort(clips_.begin(), clips_.end(),
                       [](Clip* a, Clip* b) { return a->depth_ < b->depth_; });
      sorted_ = true;
    }
    // Those that appear during the steps show their first frame now and step next time.
    std::vector<Ref<Clip>> present(clips_.begin(), clips_.end());
    for (const Ref<Clip>& clip : present) {
      // An earlier clip's step may have taken this one off the stage; the reference keeps it alive
      // until it's asked.
      if (clip->isOnStage()) Guard::run("clip", [&] { clip->step(); });
    }
  }

  std::vector<Clip*> clips_;
  bool sorted_ = true;
};

Clip::~Clip() {
  // The beat would otherwise keep a pointer to a dead clip and step it.
  if (isOnStage()) Beat::get().remove(this);
}

void Clip::onArtRead(ArtNode& art, ArtBudget& budget) {
  auto line = TimeLine::read(art, budget);
  auto growth = std::make_shared<ArtNode::Growth>();
  // Doubles, so that the products below can't overflow an int. With 10 parts, 4 of them moving,
  // the frame time is 10 * 10 + 5 * 4 * 10 = 300.
  double moving = 0, parts = line->parts->list.size();
  for (const TimeLine::Part& part : line->parts->list) {
    // A node that isn't in the table counts as 1, so only parts that get larger than drawn are
    // entered.
    if (part.growth > growth->value(part.art, 1)) growth->insert(part.art, part.growth);
    moving += part.moves;
  }
  art.growth = growth;
  // Each of the clips that go round by themselves gets nodes of its own.
  art.copies = 1;
  // Two such stretches make 3: the clip's own nodes and one set for each loop.
  for (const TimeLine::Stretch& stretch : line->stretches) art.copies += stretch.loop != nullptr;
  // A part that comes in looks for its place among the others.
  art.frameTime = parts * parts + 5 * moving * parts;
  // onArtBuilt() casts this back and needs exactly this pointer type, const included; any_cast
  // throws on another.
  art.parsed = line;
}

void Clip::onArtBuilt(const ArtNode& art) {
  line_ = std::any_cast<std::shared_ptr<const TimeLine>>(art.parsed);
  // A time line made of plain groups doesn't run, so such a clip stands on its first frame until
  // the code moves it.
  playing_ = line_->runs;
  show(1);
}

void Clip::setUp() {
  Container::setUp();
  // A clip made straight from a time line, as in showLoop(), gets its first frame here.
  if (line_) show(1);
}

void Clip::onAddedToStage() {
  Container::onAddedToStage();
  depth_ = 0;
  // The number of ancestors, which the beat sorts by: a parent has one less than its child and so
  // steps first.
  for (Node* node = parent(); node; node = node->parent()) ++depth_;
  Beat::get().add(this);
}

void Clip::onRemovedFromStage() {
  Beat::get().remove(this);
  Container::onRemovedFromStage();
}

const std::vector<TimeLine::Label>& Clip::currentLabels() const {
  // Gives the reference something lasting to point to when there is no time line.
  static const std::vector<TimeLine::Label> none;
  return line_ ? line_->labels : none;
}

QString Clip::currentLabel() const {
  const auto& labels = currentLabels();
  // Finds the first label beyond this frame and takes the one before it. With labels at 1 and 11,
  // frame 10 gives the first and frame 11 the second. The labels must be in the order of their
  // frames.
  auto after =
      std::upper_bound(labels.begin(), labels.end(), frame_,
                       [](int frame, const TimeLine::Label& label) { return frame < label.frame; });
  return after == labels.begin() ? QString() : std::prev(after)->name;
}

bool Clip::hasLabel(const QString& label) const {
  const auto& labels = currentLabels();
  return std::any_of(labels.begin(), labels.end(), [&](auto& own) { return own.name == label; });
}

int Clip::frameOf(const QString& label) const {
  for (const TimeLine::Label& own : currentLabels()) {
    if (own.name == label) return own.frame;
  }
  // Thrown before the play head or the playing state is touched, so an unknown label leaves the
  // clip as it was.
  throw std::invalid_argument(("the clip has no label " + label).toStdString());
}

void Clip::gotoAndPlay(int frame) {
  // Set before show(), since code that runs during it may stop the clip, and that must hold.
  // totalFrames() is at least 1, so the range for clamp is never empty.
  playing_ = true;
  show(std::clamp(frame, 1, totalFrames()));
}

void Clip::gotoAndStop(int frame) {
  playing_ = false;
  show(std::clamp(frame, 1, totalFrames()));
}

void Clip::playAll() {
  play();
  // Parts of other frames are off the tree and aren't reached.
  forEachClip(*this, [](Clip& clip) { clip.play(); });
}

void Clip::stopAll() {
  stop();
  forEachClip(*this, [](Clip& clip) { clip.stop(); });
}

void Clip::step() {
  // A clip with one frame is never shown anew by the beat. One with 30 goes from 30 to 1.
  if (playing_ && totalFrames() > 1) show(frame_ == totalFrames() ? 1 : frame_ + 1);
}

void Clip::show(int frame) {
  frame_ = frame;
  if (!line_) return;
  // Marks every earlier show() that is still under way as outdated.
  ++shows_;
  int at = line_->stretchAt(frame);
  const TimeLine::Stretch& stretch = line_->stretches[at];
  if (loop_ >= 0 && loop_ != at) {
    // loop_ is cleared before the child goes, so that code which hears of the removal finds no
    // loop shown.
    Ref<Clip> last = loops_[std::exchange(loop_, -1)];
    if (last->parent() == this) removeChild(last.get());
  }
  if (stretch.loop) {
    // The nested clip builds its own nodes from the same parts, so these would appear twice if
    // they stayed.
    showParts(nullptr);
    showLoop(at);
  } else {
    showParts(&stretch);
  }
}

void Clip::showLoop(int stretch) {
  // Staying on the same stretch mustn't start the loop again; it goes round on its own beat.
  if (loop_ == stretch) return;
  loop_ = stretch;
  Ref<Clip>& loop = loops_[stretch];
  if (!loop) {
    loop = make<Clip>(line_->stretches[stretch].loop);
    loop->setName("body");
  } else {
    loop->gotoAndPlay(1);
  }
  // Goes in front of all children in the list. A loop that the code has put elsewhere keeps its
  // parent.
  if (!loop->parent()) addChildAt(loop, 0);
}

/// Puts all parts where they belong in this frame; null takes them all out.
void Clip::showParts(const TimeLine::Stretch* stretch) {
  const auto& parts = line_->parts->list;
  pieces_.resize(parts.size());
  static const std::vector<TimeLine::Track> none;
  const auto& tracks = stretch ? stretch->tracks : none;
  // Tracks are ordered by part, so one pass goes through both lists together.
  auto track = tracks.begin();
  // Tracks count from 0 within their stretch: with a start of 11, frame 15 is 4.
  int frame = stretch ? frame_ - stretch->start : 0;
  int shows = shows_;
  for (int i = 0; i < static_cast<int>(parts.size());) {
    const TimeLine::Part& part = parts[i];
    while (track != tracks.end() && track->part < i) ++track;
    const TimeLine::Track* own = track != tracks.end() && track->part == i ? &*track : nullptr;
    bool shown = stretch && (own ? own->isShown(frame, part.shown) : part.shown);
    Piece& piece = pieces_[i];
    if (shown != piece.there) {
      // Noted before the tree changes, so that a show() called from there sees the true state.
      piece.there = shown;
      if (shown) {
        place(i);
      } else if (piece.node->parent() && piece.node->parent() == homeOf(i)) {
        piece.node->removeFromParent();
      }
      if (shows != shows_) return;  // someone heard of it and sent the clip elsewhere
    }
    // A moving part without a track in this stretch goes back to its drawn pose.
    if (shown && part.moves) setPose(i, own ? own->poseAt(frame) : TimeLine::AsDrawn);
    // What lies inside a hidden part left with it, so the walk jumps past its end.
    i = shown ? i + 1 : part.end;
  }
}

Container* Clip::homeOf(int part) {
  int parent = line_->parts->list[part].parent;
  // The parent's node must have been made already; parents come first in the list.
  return parent < 0 ? this : pieces_[parent].node->asContainer();
}

/// Makes a part that stands in the clip itself, with all in it.
void Clip::build(int part) {
  const auto& parts = line_->parts->list;
  // Front to back, because each inner node is looked up in its parent's. The indexes fit as the
  // children are still in the order of the art.
  for (int i = part; i < parts[part].end; ++i) {
    Piece& piece = pieces_[i];
    if (i == part) {
      piece.node = parts[i].art->build();
    } else {
      piece.node = homeOf(i)->childAt(parts[i].index);
      piece.there = true;
    }
    // The time line hides a part by taking it off the tree; one drawn invisible would stay unseen
    // even when switched on.
    if (parts[i].moves && !piece.node->visible()) piece.node->setVisible(true);
  }
}

void Clip::place(int part) {
  const auto& parts = line_->parts->list;
  Piece& piece = pieces_[part];
  if (!piece.node) {
    build(part);
  } else {
    // An animation that comes back begins anew.
    for (int i = part; i < parts[part].end; ++i) {
      auto* clip = parts[i].isClip ? dynamic_cast<Clip*>(pieces_[i].node.get()) : nullptr;
      // Clips whose time line doesn't run keep the frame that the code chose.
      if (clip && clip->line_->runs) clip->gotoAndPlay(1);
    }
  }
  if (piece.node->parent()) return;  // the code has put it elsewhere
  Container* home = homeOf(part);
  int parent = parts[part].parent;
  // Gives -1 for parts of another parent and for siblings not made yet or not at home.
  auto indexOf = [&](int i) {
    const Ref<Node>& node = pieces_[i].node;
    return parts[i].parent == parent && node && node->parent() == home ? home->indexOf(node.get())
                                                                       : -1;
  };
  int index = -1;
  // Looks for the nearest earlier sibling and goes right behind it, else in front of the next
  // later one, else to the end. With A, a child added by code, and C in place, B lands at index 1,
  // just after A.
  for (int i = part - 1; i > parent && index < 0; --i) {
    index = indexOf(i);
    if (index >= 0) ++index;
  }
  int end = parent < 0 ? static_cast<int>(parts.size()) : parts[parent].end;
  for (int i = parts[part].end; i < end && index < 0; i = parts[i].end) index = indexOf(i);
  home->addChildAt(piece.node, index < 0 ? home->numChildren() : index);
}

void Clip::setPose(int part, const TimeLine::Pose& pose) {
  using T = TimeLine;
  Piece& piece = pieces_[part];
  const T::Pose last = std::exchange(piece.pose, pose);
  // Compares with the pose last set and not with the node, so what the code has set lasts until
  // the time line changes that property.
  if (pose == last || piece.node->parent() != homeOf(part)) return;
  const ArtNode& art = *line_->parts->list[part].art;
  Node& node = *piece.node;
  if (pose[T::X] != last[T::X] || pose[T::Y] != last[T::Y]) {
    // Poses are relative to the drawing: drawn at 40 with a pose of 5 gives 45, while a scale
    // drawn as 2 with a pose of 1.5 gives 3.
    node.setPosition(art.x + pose[T::X], art.y + pose[T::Y]);
  }
  if (pose[T::ScaleX] != last[T::ScaleX] || pose[T::ScaleY] != last[T::ScaleY]) {
    node.setScale(art.scaleX * pose[T::ScaleX], art.scaleY * pose[T::ScaleY]);
  }
  if (pose[T::Turn] != last[T::Turn]) node.setRotation(art.rotation + pose[T::Turn]);
  // Alpha keys may hold any number that readValue() lets through, so the factor is held between 0
  // and 1 here.
  if (pose[T::Alpha] != last[T::Alpha])
    node.setAlpha(art.alpha * std::clamp(pose[T::Alpha], 0., 1.));
}
