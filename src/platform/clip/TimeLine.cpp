/*
 * Turns the text of a time line into stretches of frames with keys for each part, and tells a
 * part's pose at a frame. The reader lists the parts depth first, gathers each label into a draft,
 * and at the end lays the drafts one after another, repeats the keys of those that go round and
 * works out the slopes. Lookups afterwards are searches in sorted lists, so the order kept while
 * reading matters. Work is charged to the budget on the way, and bad text ends in an ArtError with
 * its line number.
 */
#include "platform/clip/TimeLine.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "platform/art/Art.h"

namespace {

using Key = TimeLine::Key;
using Keys = std::vector<Key>;

// Limits both a single label and the whole line. A loop takes one frame of the line, so only the
// check in readLabel() bounds its own length.
constexpr int MaxFrames = 100'000;

/// Rests where the motion turns back, and passes through all other keys at an even pace, without
/// ever leaving the range between two of them.
void findSlopes(Keys& keys) {
  auto secant = [&](size_t i) {
    return (keys[i + 1].value - keys[i].value) / (keys[i + 1].at - keys[i].at);
  };
  for (size_t i = 1; i + 1 < keys.size(); ++i) {
    double before = secant(i - 1), after = secant(i);
    // Where the motion turns or stands still the slope isn't touched. Past this test both speeds
    // have the same sign, so their sum below can't be 0.
    if (keys[i].hard || before * after <= 0) continue;
    // The harmonic mean, which stays near the slower side: speeds of 1 and 3 give 1.5.
    keys[i].slopeBefore = keys[i].slopeAfter = 2 * before * after / (before + after);
  }
  // A second pass, since the soft end of a span must have its slope before the hard end can be
  // worked out from it.
  for (size_t i = 0; i + 1 < keys.size(); ++i) {
    Key &from = keys[i], &to = keys[i + 1];
    double even = secant(i);
    // Towards or from a hard key the speed changes evenly, as in a fall.
    if (from.hard && to.hard) {
      from.slopeAfter = to.slopeBefore = even;
    } else if (to.hard) {
      // The two end speeds must average to the even one. From rest, 10 units in 5 frames are 2 a
      // frame on average, so the part arrives at 4.
      to.slopeBefore = 2 * even - from.slopeAfter;
    } else if (from.hard) {
      from.slopeAfter = 2 * even - to.slopeBefore;
    }
  }
}

/// The same keys again before and after, so that the last leads on to the first. What a key at
/// the very end adds up to is added in each round.
Keys closed(const Keys& keys, double length) {
  Keys once = keys;
  double gain = 0;
  if (once.size() > 1 && once.front().at == 0 && once.back().at == length) {
    // With 0 at frame 0 and 360 at frame 20 the gain is 360. The last key goes, as it would fall
    // on the first of the next round, and the rounds give -360, 0, 360 and 720 at frames -20, 0,
    // 20 and 40.
    gain = once.back().value - once.front().value;
    once.pop_back();
  }
  Keys all;
  // One round before and two after give the keys around frames 0 to length neighbours on both
  // sides, so findSlopes() can treat the seam like any other place.
  for (int round : {-1, 0, 1, 2}) {
    for (Key key : once) {
      key.at += round * length;
      key.value += round * gain;
      all.push_back(key);
    }
  }
  return all;
}

double valueAt(const Keys& keys, double frame, double standard) {
  if (keys.empty()) return standard;
  // Before the first key and after the last the value stands still.
  if (frame <= keys.front().at) return keys.front().value;
  // The next key lies strictly later than the frame, so the span is never 0.
  auto next = std::ranges::upper_bound(keys, frame, {}, &Key::at);
  if (next == keys.end()) return keys.back().value;
  const Key &from = *std::prev(next), &to = *next;
  double span = to.at - from.at, t = (frame - from.at) / span, u = 1 - t;
  // A cubic that meets both values with their slopes. From 0 to 10 with both slopes 0, a quarter
  // of the way gives 10 * 0.0625 * 2.5 = 1.5625 and half way gives 5.
  return from.value * u * u * (1 + 2 * t) + to.value * t * t * (1 + 2 * u) +
         span * t * u * (from.slopeAfter * u - to.slopeBefore * t);
}

template <class Keys, class Key>
void insert(Keys& keys, const Key& key, ArtBudget& budget) {
  // Keeps the list sorted with one entry for each frame; a later word for the same frame replaces
  // the earlier one.
  auto at = std::lower_bound(keys.begin(), keys.end(), key.at,
                             [](const auto& known, double frame) { return known.at < frame; });
  if (at != keys.end() && at->at == key.at) {
    *at = key;
  } else {
    // Pays for the entries that must move up, so keys written back to front cost more than those
    // in order.
    budget.spend({.time = 4.0 * (keys.end() - at)});
    keys.insert(at, key);
  }
}

/// Reads one clip's time line.
class Reader {
 public:
  Reader(const ArtNode& art, ArtBudget& budget) : art_(art), budget_(budget) {}

  std::shared_ptr<const TimeLine> read() {
    budget_.spend(Effort{80, 16} * double(art_.timeLine.size()));
    // Parts point to their nodes with plain pointers; this keeps the nodes alive as long as the
    // parts.
    parts_->art = art_.children;
    addParts(art_.children, -1);
    if (art_.timeLine.isEmpty()) {
      readFrames();
    } else {
      int line = art_.timeLineNumber;
      for (QStringView text : QStringView(art_.timeLine).split('\n')) {
        line_ = line++;
        // Without a '#' indexOf() gives -1, for which left() returns the whole line.
        readLine(text.left(text.indexOf('#')));
      }
      if (drafts_.empty()) fail("a time line without frames");
    }
    finish();
    return all_;
  }

 private:
  /// What has been said about one label.
  struct Draft {
    QString name;
    int length = 0;
    bool loops = false;  // on one frame of the clip's line
    bool round = false;  // the last frame leads to the first
    std::map<int, TimeLine::Track> tracks;
  };

  [[noreturn]] void fail(const QString& message) const {
    throw ArtError(QStringLiteral("line %1: %2").arg(line_).arg(message));
  }

  void addParts(const std::vector<std::shared_ptr<const ArtNode>>& nodes, int parent) {
    auto& list = parts_->list;
    for (size_t i = 0; i < nodes.size(); ++i) {
      const ArtNode& node = *nodes[i];
      budget_.spend({300 + 10.0 * node.name.size(), 2 * sizeof(TimeLine::Part)});
      // An index and not a reference, because the calls for the children let the list grow and may
      // move it.
      int own = static_cast<int>(list.size());
      list.push_back({.art = &node,
                      .parent = parent,
                      .index = static_cast<int>(i),
                      .isClip = node.className == "Clip"});
      // When a name is there twice, the first part in depth-first order has it.
      if (!node.name.isEmpty() && !names_.contains(node.name)) names_[node.name] = own;
      // Only plain groups are entered; a node with a class keeps its inside to itself.
      if (node.className.isEmpty()) addParts(node.children, own);
      // One past the last part inside. For a group with two leaves, followed by another node, the
      // parts are 0 to 3 and the group's end is 3.
      list[own].end = static_cast<int>(list.size());
    }
  }

  /// Each group is a frame.
  void readFrames() {
    all_->runs = false;
    std::vector<int> frames;
    auto& list = parts_->list;
    for (int i = 0; i < static_cast<int>(list.size()); i = list[i].end) frames.push_back(i);
    // A drawing without groups still gets one empty frame, since a time line needs at least one.
    if (frames.empty()) drafts_.push_back({.length = 1});
    for (int part : frames) {
      // A lone group is simply shown. Of several, each is hidden as a rule and switched on by the
      // track of its own frame.
      list[part].moves = frames.size() > 1;
      list[part].shown = frames.size() == 1;
      Draft draft{.name = list[part].art->name, .length = 1};
      if (frames.size() > 1) draft.tracks[part] = {.part = part, .switches = {{0, true}}};
      pay(1, 1);
      drafts_.push_back(draft);
    }
  }

  void readLine(QStringView text) {
    auto words = text.split(' ', Qt::SkipEmptyParts);
    for (QStringView& word : words) word = word.trimmed();
    words.removeAll(QStringView());
    if (words.isEmpty()) return;
    // A part may follow its label on the same line: in "walk 20 arm 0:r0" the label takes two
    // words and the rest is a track.
    int used = readLabel(words);
    if (used < words.size()) readTrack(words.mid(used));
  }

  /// Gives back how many words belong to it; none when the line is about a part.
  int readLabel(const QList<QStringView>& words) {
    Draft draft;
    int at = 0;
    auto isCount = [&](int i) {
      bool good = false;
      if (i < words.size()) (void)words[i].toInt(&good);
      return good;
    };
    // The first word is a name unless it's a count, or "loop" right before one: "loop 12" has no
    // name, "walk loop 12" has.
    if (!isCount(0) && (words[0] != u"loop" || !isCount(1))) draft.name = words[at++].toString();
    bool loops = at < words.size() && words[at] == u"loop";
    if (loops) ++at;
    if (!isCount(at)) {
      if (loops) fail("how many frames has " + draft.name + "?");
      return 0;
    }
    draft.length = words[at++].toInt();
    // Without a name it goes round on the clip's own line; only a named one becomes a clip inside
    // that takes one frame.
    draft.loops = loops && !draft.name.isEmpty();
    draft.round = loops;
    // A length of 0 is allowed without "loop": such a label gets no frames and serves only for
    // others to be "like" it.
    if (draft.length < (loops ? 1 : 0) || draft.length > MaxFrames) {
      fail("a label can't have " + QString::number(draft.length) + " frames");
    }
    if (!draft.name.isEmpty() && find(draft.name)) fail(draft.name + " is there twice");
    if (at < words.size() && words[at] == u"like") {
      const Draft* other = at + 1 < words.size() ? find(words[at + 1].toString()) : nullptr;
      if (!other) fail("\"like\" needs the name of a label further up");
      // Done before push_back(), which may move the drafts and leave this pointer dangling.
      takeOver(*other, draft);
      at += 2;
    }
    taken_.clear();
    pay(2, 0);
    if (!draft.name.isEmpty()) labels_[draft.name] = drafts_.size();
    drafts_.push_back(std::move(draft));
    return at;
  }

  const Draft* find(const QString& name) const {
    auto at = labels_.find(name);
    return at == labels_.end() ? nullptr : &drafts_[at->second];
  }

  void takeOver(const Draft& other, Draft& draft) {
    draft.tracks = other.tracks;
    // Keys are stretched to the new length: from 20 to 30 frames, one at 10 goes to 15. A length
    // of 0 on either side leaves them where they are.
    double ratio = other.length > 0 && draft.length > 0 ? double(draft.length) / other.length : 1;
    for (auto& [part, track] : draft.tracks) {
      for (Keys& keys : track.keys) {
        for (Key& key : keys) key.at *= ratio;
        pay(0, keys.size());
      }
      for (auto& change : track.switches) change.at *= ratio;
      pay(1, track.switches.size());
    }
  }

  /// A key is there four times in a label that goes round.
  void pay(size_t tracks, size_t keys) {
    budget_.spend(Effort{600, 2 * sizeof(TimeLine::Track)} * double(tracks) +
                  Effort{200, 5 * sizeof(Key)} * double(keys));
  }

  void readTrack(const QList<QStringView>& words) {
    if (drafts_.empty()) fail("a label must come first");
    QString name = words[0].toString();
    auto known = names_.find(name);
    if (known == names_.end()) fail("there is no part " + name);
    int part = known->second;
    TimeLine::Track& track = drafts_.back().tracks[part];
    pay(1, 0);
    track.part = part;
    // Holds for the whole clip: once one label speaks of a part, its pose is set in the others
    // too.
    parts_->list[part].moves = true;
    // Frame and hardness last until the next number: in "0:x0 y5 10!:x40" y5 belongs to frame 0,
    // and only x40 is hard.
    double frame = 0;
    bool hard = false;
    for (QStringView word : words.mid(1)) {
      qsizetype colon = word.indexOf(':');
      if (colon >= 0) {
        QStringView number = word.left(colon);
        hard = number.endsWith('!');
        if (hard) number.chop(1);
        bool good = false;
        frame = number.toInt(&good);
        if (!good) fail(word.toString() + " names no frame");
        // The length itself is allowed, one past the last frame, as the key there tells closed()
        // what a round adds up to.
        if (frame < 0 || frame > drafts_.back().length) {
          fail("frame " + number.toString() + " lies outside of the label");
        }
        word = word.mid(colon + 1);
      }
      if (!word.isEmpty()) readValue(track, word, frame, hard);
    }
  }

  void readValue(TimeLine::Track& track, QStringView word, double frame, bool hard) {
    using T = TimeLine;
    pay(0, 2);
    if (word == u"on" || word == u"off") {
      // Count lies beyond the real properties and so stands for the switches in taken_.
      startAnew(track.switches, track.part, T::Count);
      insert(track.switches, T::Switch{frame, word == u"on"}, budget_);
      return;
    }
    // The longer names must come before "s", or "sx2" would be taken for "s" with the unreadable
    // number "x2".
    static const std::pair<QStringView, std::vector<T::Property>> properties[] = {
        {u"sx", {T::ScaleX}}, {u"sy", {T::ScaleY}}, {u"s", {T::ScaleX, T::ScaleY}},
        {u"x", {T::X}},       {u"y", {T::Y}},       {u"r", {T::Turn}},
        {u"a", {T::Alpha}}};
    for (auto& [letter, which] : properties) {
      if (!word.startsWith(letter)) continue;
      bool good = false;
      double value = word.mid(letter.size()).toDouble(&good);
      // Written with a negation so that NaN, which fails every comparison, is refused too.
      if (!good || !(std::abs(value) <= 1e5)) break;
      for (T::Property property : which) {
        if (property == T::ScaleX || property == T::ScaleY) {
          double& growth = parts_->list[track.part].growth;
          // The largest size in any label, without its sign, since a negative scale mirrors: 1.5
          // and -2 give 2.
          growth = std::max(growth, std::abs(value));
        }
        startAnew(track.keys[property], track.part, property);
        insert(track.keys[property], Key{frame, value, hard}, budget_);
      }
      return;
    }
    fail(word.toString() + " can't be read");
  }

  /// What a label says itself takes the place of what it took over.
  template <class Keys>
  void startAnew(Keys& keys, int part, int property) {
    // Clears what came from "like" at the first word about this property only, so further keys of
    // the same label add up.
    if (taken_.insert({part, property}).second) keys.clear();
  }

  void finish() {
    for (TimeLine::Part& part : parts_->list) {
      // What no label speaks of stays as it was drawn, for the code to show.
      if (part.moves && !part.art->visible) part.shown = false;
    }
    all_->parts = parts_;
    int frame = 1;
    for (Draft& draft : drafts_) {
      if (draft.length == 0) continue;
      if (!draft.name.isEmpty()) all_->labels.push_back({draft.name, frame});
      TimeLine::Stretch stretch{.start = frame, .length = draft.length};
      for (auto& [part, track] : draft.tracks) {
        for (Keys& keys : track.keys) {
          // Before findSlopes(), which needs the repeated keys to see across the seam.
          if (draft.round) keys = closed(keys, draft.length);
          findSlopes(keys);
        }
        // The map gives the tracks in the order of their parts, which Clip::showParts() relies on.
        stretch.tracks.push_back(std::move(track));
      }
      if (draft.loops) {
        auto loop = std::make_shared<TimeLine>();
        loop->frames = draft.length;
        loop->parts = parts_;
        loop->stretches = {
            {.start = 1, .length = draft.length, .tracks = std::move(stretch.tracks)}};
        // After a label of 5 frames, "walk loop 12" takes frame 6 alone and the next label starts
        // at 7.
        stretch = {.start = frame, .length = 1, .loop = loop};
      }
      frame += stretch.length;
      all_->stretches.push_back(std::move(stretch));
      if (frame > MaxFrames) fail("the time line is too long");
    }
    if (all_->stretches.empty()) fail("a time line without frames");
    // By now frame is the first one after the end.
    all_->frames = frame - 1;
  }

  const ArtNode& art_;
  ArtBudget& budget_;
  std::shared_ptr<TimeLine> all_ = std::make_shared<TimeLine>();
  std::shared_ptr<TimeLine::Parts> parts_ = std::make_shared<TimeLine::Parts>();
  std::map<QString, int> names_;
  std::vector<Draft> drafts_;
  std::map<QString, size_t> labels_;     // their places among the drafts
  std::set<std::pair<int, int>> taken_;  // what the present label has said itself
  int line_ = 0;
};

}  // namespace

std::shared_ptr<const TimeLine> TimeLine::read(const ArtNode& art, ArtBudget& budget) {
  return Reader(art, budget).read();
}

TimeLine::Pose TimeLine::Track::poseAt(double frame) const {
  Pose pose;
  // A property without keys keeps its value as drawn.
  for (int i = 0; i < Count; ++i) pose[i] = valueAt(keys[i], frame, AsDrawn[i]);
  return pose;
}

bool TimeLine::Track::isShown(double frame, bool standard) const {
  // The last switch at or before the frame counts: on at 0 and off at 10 shows the part in 9 but
  // not in 10. Before the first switch the part's standard holds.
  auto next = std::ranges::upper_bound(switches, frame, {}, &Switch::at);
  return next == switches.begin() ? standard : std::prev(next)->on;
}

int TimeLine::stretchAt(int frame) const {
  // With starts at 1 and 11, frame 10 gives 0 and frame 11 gives 1. The frame must be at least 1,
  // or the result is -1.
  auto after = std::upper_bound(stretches.begin(), stretches.end(), frame,
                                [](int at, const Stretch& stretch) { return at < stretch.start; });
  return static_cast<int>(after - stretches.begin()) - 1;
}
