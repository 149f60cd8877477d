/*
 * Turns the stage's touch events into signals of the areas registered here. One shared `Follower`
 * holds the area lists, the finger on the screen and the memory of recent presses, and the static
 * functions work on it. A press is put to `meantBy` and `targetAt`; if both name the same thing,
 * `areaAt` picks the area that hears down, then moves, then either up or out. Rectangles are in
 * stage coordinates, so whoever moves a part has to move or measure its areas too. Nothing is
 * heard before `initialize`.
 */
#include "zel/ui/touch/TouchManager.h"

#include <QLineF>
#include <algorithm>
#include <limits>
#include <optional>

#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/core/NavigationBar.h"
#include "zel/ui/touch/HasTouchArea.h"
#include "zel/util/ColorUtil.h"
#include "zel/util/DisplayObjectContainerUtil.h"

namespace {

using Areas = std::vector<Ref<TouchArea>>;

/// Follows one finger.
class Follower : public Object {
 public:
  static Follower& get() {
    // The reference is never deleted, so the follower is still there while other statics are
    // destroyed at exit.
    static auto* follower = new Ref<Follower>(make<Follower>());
    return **follower;
  }

  void hear(TouchEvent& event) {
    switch (event.phase) {
      case TouchEvent::Phase::Begin:
        return begin(event);
      case TouchEvent::Phase::Move:
        return move(event);
      case TouchEvent::Phase::End:
        return end(event);
      case TouchEvent::Phase::Cancel:
        if (event.id == finger_) breakOff();
    }
  }

  /// The end of the touch will never come, or must not count.
  void breakOff() {
    // `letGo` empties the state before anyone hears of it, so a listener that breaks off again
    // does nothing. A touch that began on no area ends here without a signal.
    if (Ref<TouchArea> area = letGo()) area->sigOut.dispatch();
  }

  void measureAreas() {
    for (const Ref<TouchArea>& area : normal) area->measure();
  }

  void showAreas() {
    Ref<Container> layer = Director::debugLayerWithoutOffset();
    if (!layer) return;
    auto picture = layer->addChild(make<Shape>());
    Clock::every(picture.get(), 0.05, [this, picture = picture.get()] { draw(*picture); });
  }

  /// What the player means by a press there: a quick second one still means what the first one hit.
  /// Null when he can't have seen yet what has come up.
  Object* meantBy(QPointF place, double time) const {
    // A second press at (120, 120) after one at (100, 100) is about 28 away and near; one at (125,
    // 120) is about 32 away and isn't.
    constexpr double Glance = Stage::TimeToSee * 1000, Near = 30;
    bool isSecond = time < last_.time + Glance && QLineF(place, last_.place).length() < Near;
    Object* target = targetAt(place);
    // Who goes on tapping gets through to what he has found there meanwhile.
    bool isFound = target == found_.target.get() && time >= found_.since + Glance;
    // Say the first press replaces A by B, and others follow half a `Glance` apart. The second
    // finds B but still means A, and so does the third; the fourth comes a whole `Glance` after B
    // was found and goes on to the checks below.
    if (isSecond && !isFound) return last_.meant.get();
    auto hasJustCome = [time](const Ref<TouchArea>& area) {
      return area->isPane && time < area->since + Glance;
    };
    // One new pane in either list holds back presses everywhere, not just those on it. Null never
    // equals a target, so `begin` refuses the press.
    for (const Areas* areas : {&normal, &always}) {
      if (std::ranges::any_of(*areas, hasJustCome)) return nullptr;
    }
    Ref<Scene> scene = Director::runningScene();
    if (scene && time < scene->since() + Glance && belongsTo(*scene, target)) return nullptr;
    return target;
  }

  /// What would hear of a press there. Whatever has scrolled under the finger, it's the same list.
  static Object* targetAt(QPointF place) {
    if (Ref<TouchArea> area = TouchManager::areaAt(place)) {
      // The owner stands for its area, since a node may get a new area between two presses and is
      // still the same target.
      return area->owner ? static_cast<Object*>(area->owner.get()) : area.get();
    }
    Node* target = &Stage::get();
    if (!TouchManager::enableMouseEvent()) return target;
    target = &Stage::get().pointerTarget(place);
    // The outermost listener below the root wins, as each one found further up replaces the last.
    // If nobody listens, it stays the innermost node that was hit.
    for (Node* around = target; around->parent(); around = around->parent()) {
      if (around->sigPointerDown().numListeners() > 0) target = around;
    }
    return target;
  }

  // Areas in order of registration, which settles some ties in `areaAt`. `normal` obeys the
  // `enableTouchArea` switch, `always` doesn't.
  Areas normal, always;
  // The last offset set, from which `setOffset` gets the distance to move.
  QPointF offset;
  QString lastTouchInfo;
  bool enableTouchArea = true;

 private:
  void begin(TouchEvent& event) {
    // A new press with the followed id, or one that is alone, replaces the old touch, whose area
    // hears out first. Any other finger is ignored while one is followed.
    if (event.alone || event.id == finger_) breakOff();
    if (finger_) return;
    // Has to be asked before `last_` and `found_` change, because it compares the press with the
    // ones before.
    Object* meant = meantBy(event.stage, event.time);
    // Refused presses are remembered too, with the meaning they inherited, so a row of quick taps
    // keeps pointing at what its first one meant.
    last_ = {Clock::now(), event.stage, meant};
    Object* target = targetAt(event.stage);
    // `since` stays as it is while presses hit the same target; that is how `meantBy` knows how
    // long the player has been finding it.
    if (target != found_.target.get()) found_ = {WeakRef<Object>(target), Clock::now()};
    // `finger_` stays empty, so the moves and the end of a refused press reach no area and no
    // stage signal.
    if (meant != target) return event.stop();
    finger_ = event.id;
    area_ = TouchManager::areaAt(event.stage);
    // The local reference keeps the area alive if a listener ends the touch or unregisters it.
    if (Ref<TouchArea> area = area_) {
      lastTouchInfo = area->info;
      area->sigDown.dispatch(event.stage);
      return;
    }
    if (!TouchManager::enableMouseEvent()) event.stop();
    if (!TouchManager::enableStageTouchSignal) return;
    lastTouchInfo = "StageTouch";
    TouchManager::sigDown.dispatch();
  }

  void move(TouchEvent& event) {
    if (!TouchManager::enableMouseEvent()) event.stop();
    if (event.id != finger_ || !area_) return;
    Ref<TouchArea> area = area_;
    area->sigMove.dispatch(event.stage);
    // An owner may have taken its area along with the finger.
    constexpr double Far = TouchManager::MAX_DRAG_DIST;
    // Read after the dispatch, so that an area dragged along is tested where it is now. With x =
    // 100 and a width of 80, a finger at 230 keeps the area and one at 231 loses it.
    const QRectF& rect = area->rect;
    bool isOut = event.stage.x() < rect.left() - Far || event.stage.y() < rect.top() - Far ||
                 event.stage.x() > rect.x() + rect.width() + Far ||
                 event.stage.y() > rect.y() + rect.height() + Far;
    // A listener may have ended this touch already; whatever is followed by then must not be
    // broken off in its place.
    if (isOut && area == area_) breakOff();
  }

  void end(TouchEvent& event) {
    if (event.id != finger_) return;
    Ref<TouchArea> area = letGo();
    // An area that was switched off during the touch hears out instead of up, and the end then
    // counts as one on the stage.
    if (area && (enableTouchArea || area->alwaysTouch)) return area->sigUp.dispatch(event.stage);
    if (!TouchManager::enableMouseEvent()) event.stop();
    if (area) area->sigOut.dispatch();
    if (TouchManager::enableStageTouchSignal) TouchManager::sigUp.dispatch();
  }

  Ref<TouchArea> letGo() {
    finger_.reset();
    return std::exchange(area_, nullptr);
  }

  void draw(Shape& picture) {
    picture.clear();
    for (const Ref<TouchArea>& area : normal) {
      const QRectF& r = area->rect;
      // Makes a colour part from 0 to 254 out of any coordinate, so that areas in different places
      // tend to differ: -300 gives 45.
      auto part = [](double value) { return static_cast<unsigned>(std::abs(value)) % 255; };
      picture
          .fill(ColorUtil::rgb(part(r.x()), part(r.y()), part(r.width() + r.height())),
                enableTouchArea ? 0.5 : 0.25)
          .rect(r.x(), r.y(), r.width(), r.height());
    }
  }

  /// What lies above the scenes doesn't, but the bare stage does.
  static bool belongsTo(const Scene& scene, const Object* target) {
    auto node = dynamic_cast<const Node*>(target);
    return node && (scene.holds(node) || node->holds(&scene));
  }

  struct Press {
    // Before the first press no time is close enough to make a press a second one.
    double time = -std::numeric_limits<double>::infinity();
    QPointF place;
    // Weak, so a target that has gone reads as null and a quick second press then means nobody.
    WeakRef<Object> meant;
  };
  Press last_;
  struct {
    WeakRef<Object> target;
    double since = 0;
  } found_;  // by the last presses, whether they counted or not
  // Set without `area_`, it marks a tap on the stage.
  std::optional<int> finger_;
  Ref<TouchArea> area_;  // null when the touch began on none
};

Follower& state() {
  return Follower::get();
}

void removeFirst(Areas& areas, const Ref<TouchArea>& area) {
  // Takes out one entry alone, so an area added twice stays listed once.
  auto at = std::find(areas.begin(), areas.end(), area);
  if (at != areas.end()) areas.erase(at);
}

bool contains(const Areas& areas, const Ref<TouchArea>& area) {
  return std::find(areas.begin(), areas.end(), area) != areas.end();
}

int depthOf(const Node* node) {
  int depth = 0;
  while ((node = node->parent())) ++depth;
  return depth;
}

// Lifts the deeper node to the other's level, then both until they share a parent, where the child
// index decides. A node counts as drawn after its ancestors, but not after itself; nodes in
// separate trees give false.
bool isDrawnAfter(const Node* node, const Node* other) {
  int depth = depthOf(node), otherDepth = depthOf(other);
  bool isDeeper = depth > otherDepth;
  for (; depth > otherDepth; --depth) node = node->parent();
  for (; otherDepth > depth; --otherDepth) other = other->parent();
  if (node == other) return isDeeper;  // a part of the other
  while (node->parent() != other->parent()) {
    node = node->parent();
    other = other->parent();
  }
  const Container* both = node->parent();
  return both && both->indexOf(node) > both->indexOf(other);
}

/// A window that is away for a while may measure its buttons meanwhile.
bool isHidden(const Node* node) {
  while (node && node->visible()) node = node->parent();
  // Null means that the walk passed the root and found all visible. An area without an owner
  // therefore isn't hidden.
  return node != nullptr;
}

/// An area under the finger.
struct Candidate {
  // Points into the area lists, which must not change while candidates are in use.
  const Ref<TouchArea>* area;
  const Node* owner;

  /// It gets the touch, and not that one, which was registered earlier.
  bool isBefore(const Candidate& other) const {
    int priority = (*area)->priority, others = (*other.area)->priority;
    if (priority != others) return priority > others;
    // At equal priority an area without an owner beats one that has one; of two without, the later
    // one wins.
    if (!owner || !other.owner) return !owner;
    return isDrawnAfter(owner, other.owner);
  }
};

/// The bar is drawn above the scenes, and yet a window in a scene covers it.
bool isInBar(const Candidate& candidate) {
  NavigationBar* bar = NavigationBar::current();
  return bar && candidate.owner && bar->view().holds(candidate.owner);
}

/// Leaves those that the front-most pane doesn't keep touches from.
void dropCovered(std::vector<Candidate>& candidates) {
  // The front-most pane under the finger is chosen by drawing order, whatever its priority. What
  // it holds is drawn after it and stays; areas without an owner stay as well.
  const Node* pane = nullptr;
  for (const Candidate& it : candidates) {
    bool isPane = it.owner && (*it.area)->isPane;
    if (isPane && (!pane || isDrawnAfter(it.owner, pane))) pane = it.owner;
  }
  if (!pane) return;
  std::erase_if(candidates, [pane](const Candidate& it) {
    return isInBar(it) || (it.owner && isDrawnAfter(pane, it.owner));
  });
}

}  // namespace

void TouchManager::initialize() {
  Stage::get().sigTouch.add(&state(), &Follower::hear);
  Stage::get().sigDeactivate.add(&state(), &Follower::breakOff);
  Stage::get().sigResized.add(&state(), &Follower::measureAreas);
  if (development) state().showAreas();
}

void TouchManager::addArea(const Ref<TouchArea>& area) {
  // The flag is read here once and decides the list; `removeArea` looks in both, so a later change
  // of it does no harm.
  area->measure();
  (area->alwaysTouch ? state().always : state().normal).push_back(area);
}

void TouchManager::removeArea(const Ref<TouchArea>& area) {
  removeFirst(state().normal, area);
  removeFirst(state().always, area);
}

bool TouchManager::hasArea(const Ref<TouchArea>& area) {
  return contains(state().normal, area) || contains(state().always, area);
}

void TouchManager::removeAreasIn(const Node& part) {
  // A finger already on such an area is still followed, as the follower has its own reference. The
  // listeners stay too, so a `Touchable` still counts as registered, and `refreshTouchArea` lists
  // it again where `addTouchArea` alone doesn't.
  std::erase_if(state().normal, [&](const Ref<TouchArea>& area) {
    const Node* owner = area->owner.get();
    return owner && part.holds(owner);
  });
  if (development) dump();
}

void TouchManager::move(Node& part, QPointF to) {
  // Comes before `setPosition`, which would make the distance zero.
  moveAreas(part, to - QPointF(part.x(), part.y()));
  part.setPosition(to.x(), to.y());
}

void TouchManager::moveAreas(Node& part, QPointF by) {
  auto move = [by](const HasTouchArea& owner) {
    if (Ref<TouchArea> area = owner.getTouchArea()) area->rect.translate(by);
  };
  // The search below finds what is inside the part, not the part itself.
  if (auto owner = Ref(&part).as<HasTouchArea>()) move(*owner);
  const Container* container = part.asContainer();
  if (!container) return;
  for (auto& owner :
       DisplayObjectContainerUtil::getAllChildrenRecursive<HasTouchArea>(*container)) {
    move(*owner);
  }
}

Ref<TouchArea> TouchManager::areaAt(QPointF place) {
  // Fractions are cut off: with x = 10 and a width of 20, a touch at 30.9 becomes 30 and hits,
  // while 9.9 becomes 9 and misses.
  int x = static_cast<int>(place.x()), y = static_cast<int>(place.y());
  std::vector<Candidate> under;
  auto search = [&](const Areas& areas) {
    for (const Ref<TouchArea>& area : areas) {
      // All four edges belong to an area.
      const QRectF& rect = area->rect;
      bool hit = rect.x() <= x && x <= rect.x() + rect.width() && rect.y() <= y &&
                 y <= rect.y() + rect.height();
      if (hit && !isHidden(area->owner.get())) under.push_back({&area, area->owner.get()});
    }
  };
  // Searched first, so these count as registered earlier than the normal ones.
  search(state().always);
  if (state().enableTouchArea) search(state().normal);
  dropCovered(under);
  const Candidate* found = nullptr;
  for (const Candidate& next : under) {
    if (!found || next.isBefore(*found)) found = &next;
  }
  return found ? *found->area : nullptr;
}

bool TouchManager::isSeen(QPointF place) {
  // Asks what `begin` asks, but records no press.
  return state().meantBy(place, Clock::now()) == Follower::targetAt(place);
}

bool TouchManager::enableTouchArea() {
  return state().enableTouchArea;
}
void TouchManager::setEnableTouchArea(bool enable) {
  state().enableTouchArea = enable;
}

bool TouchManager::enableMouseEvent() {
  return Stage::get().pointerEvents();
}
void TouchManager::setEnableMouseEvent(bool enable) {
  Stage::get().setPointerEvents(enable);
}

void TouchManager::setOffset(double x, double y) {
  // Just the difference is applied: after 30, an offset of 50 moves the areas by 20, and the same
  // offset again by nothing.
  QPointF by = QPointF(x, y) - state().offset;
  state().offset = {x, y};
  Areas moved;
  for (const Ref<TouchArea>& area : state().normal) {
    if (contains(moved, area)) continue;  // listed twice, but one rectangle
    area->rect.translate(by);
    area->measure();
    moved.push_back(area);
  }
}

const QString& TouchManager::lastTouchInfo() {
  return state().lastTouchInfo;
}

void TouchManager::dump() {
  for (const Ref<TouchArea>& area : state().normal) {
    const QRectF& r = area->rect;
    Console::log(QStringLiteral("%1: (x=%2, y=%3, w=%4, h=%5)")
                     .arg(area->priority)
                     .arg(r.x())
                     .arg(r.y())
                     .arg(r.width())
                     .arg(r.height()));
  }
}
