/*
 * Holds a node's place, looks and mask, and carries events from it up through its parents. Setters
 * of place and looks store the value and call changed(), which stamps the node and its ancestors
 * with the current revision. Bounds and stage places are not stored but worked out from the
 * matrices at each call. Listeners live in a block made when a signal is first asked for, so code
 * that tells events checks for null before it looks for a signal.
 */
#include "platform/display/Node.h"

#include <QStringList>
#include <algorithm>

#include "platform/base/Guard.h"
#include "platform/display/Container.h"
#include "platform/display/Drawing.h"
#include "platform/display/GroupCache.h"
#include "platform/display/Revision.h"
#include "platform/stage/Stage.h"

// Defined here because the header only declares GroupCache, and the unique_ptr to it needs the
// complete type.
Node::Node() = default;

Node::~Node() {
  // The mask lists the nodes it masks by plain pointers, so a dying node must take itself off that
  // list.
  if (mask_) std::erase(mask_->masked_, this);
}

// The climb ends at a node that already bears the current revision, so repeated changes within one
// revision cost little. The stamp is set before the masked nodes are visited, which also ends the
// recursion when masks lead back to a node already stamped.
void Node::changed() {
  std::uint64_t now = Revision::current();
  for (Node* node = this; node && node->revision_ != now; node = node->parent_) {
    node->revision_ = now;
    for (Node* masked : node->masked_) masked->changed();
  }
}

void Node::setPosition(double x, double y) {
  if (x == x_ && y == y_) return;
  x_ = x;
  y_ = y;
  changed();
  onMoved();
}

void Node::setScale(double x, double y) {
  if (x == scaleX_ && y == scaleY_) return;
  scaleX_ = x;
  scaleY_ = y;
  changed();
}

void Node::setRotation(double degrees) {
  if (degrees == rotation_) return;
  rotation_ = degrees;
  // Kept beside the angle so that matrix() needs no trigonometry; all three must change together.
  cos_ = std::cos(degrees * M_PI / 180);
  sin_ = std::sin(degrees * M_PI / 180);
  changed();
}

void Node::setAlpha(double alpha) {
  if (alpha == alpha_) return;
  alpha_ = alpha;
  changed();
}

void Node::setVisible(bool visible) {
  if (visible == visible_) {
    if (visible) onShownAgain();
    return;
  }
  visible_ = visible;
  changed();
  onVisibleChanged();
}

void Node::setFilters(std::vector<Filter> filters) {
  if (filters == filters_) return;
  filters_ = std::move(filters);
  changed();
}

void Node::setColors(const ColorMatrix& colors) {
  if (colors == colors_) return;
  colors_ = colors;
  changed();
}

void Node::setMask(Ref<Node> mask) {
  if (mask_) {
    std::erase(mask_->masked_, this);
    // Once it masks nothing the old mask may be drawn itself, so it looks different too. This must
    // come before the assignment, which may drop the last reference to it.
    mask_->changed();
  }
  mask_ = std::move(mask);
  if (mask_) {
    mask_->masked_.push_back(this);
    mask_->changed();
  }
  changed();
}

double Node::width() const {
  return bounds().width();
}
double Node::height() const {
  return bounds().height();
}

void Node::setWidth(double width) {
  double own = contentBounds().width();
  // Keeps a mirrored node mirrored: content 50 wide with a scale of -1, set to 100, gets -2.
  // Without any width of its own the node keeps its scale.
  if (own > 0) setScaleX(std::copysign(width / own, scaleX_));
}

void Node::setHeight(double height) {
  double own = contentBounds().height();
  if (own > 0) setScaleY(std::copysign(height / own, scaleY_));
}

// Scales first, then turns, then moves.
Matrix Node::matrix() const {
  return {cos_ * scaleX_, sin_ * scaleX_, -sin_ * scaleY_, cos_ * scaleY_, x_, y_};
}

Matrix Node::stageMatrix() const {
  Matrix result = matrix();
  for (const Node* node = parent_; node; node = node->parent_) result = node->matrix() * result;
  return result;
}

QRectF Node::boundsThrough(const Matrix& matrix) const {
  // An empty rectangle has a place too, so "nothing yet" is a null one with a negative width.
  QRectF bounds(0, 0, -1, -1);
  addBounds(matrix, bounds);
  return bounds.width() < 0 ? QRectF() : bounds;
}

QRectF Node::boundsIn(const Node& space) const {
  // Up to the top of the tree and down again into the other space. If that space is flattened, its
  // inverse is the identity and the box stays in stage units.
  return boundsThrough(space.stageMatrix().inverted() * stageMatrix());
}

void Node::addBounds(const Matrix& matrix, QRectF& bounds) const {
  const Drawing* own = drawing();
  if (!own) return;
  QRectF box = own->bounds();
  if (box.isEmpty()) return;
  box = matrix.map(box);
  // The first box replaces the placeholder; uniting with it would stretch the result to the
  // origin.
  if (bounds.width() < 0) {
    bounds = box;
  } else {
    bounds |= box;
  }
}

bool Node::holds(const Node* node) const {
  while (node && node != this) node = node->parent_;
  return node != nullptr;
}

void Node::removeFromParent() {
  if (parent_) parent_->removeChild(this);
}

QString Node::path() const {
  QStringList parts;
  for (const Node* node = this; node; node = node->parent_) {
    parts.prepend(node->name_.isEmpty() ? node->className() : node->name_);
  }
  return parts.join("/");
}

Node::Events& Node::events() {
  if (!events_) events_ = std::make_unique<Events>();
  return *events_;
}

Node::PointerSignals& Node::pointerSignals() {
  if (!events().pointer) events_->pointer = std::make_unique<PointerSignals>();
  return *events_->pointer;
}

QPointF Node::pointer() const {
  return fromStage(Stage::get().pointerPlace());
}

Node::Hit Node::hit(QPointF point) {
  const Drawing* own = visible_ ? drawing() : nullptr;
  if (!own || !own->contains(point)) return {};
  // The block exists once any pointer signal was asked for, which is enough to make this node a
  // target of its own.
  bool isListenedTo = events_ && events_->pointer;
  return {.isThere = true, .target = mouseEnabled_ && isListenedTo ? this : nullptr};
}

template <class Event, class SignalOf>
void Node::tellUpwards(Event& event, SignalOf signalOf) {
  event.target = Ref<Node>(this);
  std::vector<Ref<Node>> path;  // as it is now, whatever the listeners move
  // The references also keep every node on the way alive until the event has passed.
  for (Node* node = this; node; node = node->parent_) path.emplace_back(node);
  for (const Ref<Node>& node : path) {
    if (Signal<Event&>* signal = node->events_ ? signalOf(*node->events_) : nullptr) {
      event.current = node.get();
      signal->dispatchUntil([&] { return event.isStopped(); }, event);
    }
    if (event.isStopped() || !event.bubbles) return;
  }
}

void Node::tell(PointerEvent& event) {
  static constexpr Signal<PointerEvent&> PointerSignals::* ByType[] = {
      &PointerSignals::down, &PointerSignals::move, &PointerSignals::up, &PointerSignals::out,
      &PointerSignals::click};
  // The type's number picks the entry, so the table must keep the order of the event types.
  tellUpwards(event, [signal = ByType[static_cast<int>(event.type)]](Events& events) {
    return events.pointer ? &(*events.pointer.*signal) : nullptr;
  });
}

void Node::tell(KeyEvent& event) {
  tellUpwards(event, [](Events& events) { return &events.keyUp; });
}

void Node::tell(const QString& name, const Value& data, bool bubbles) {
  NamedEvent event;
  event.name = name;
  event.data = data;
  event.bubbles = bubbles;
  tellUpwards(event, [&](Events& events) {
    // Looks without inserting, so that a passing event leaves no empty signals in the ancestors.
    // Map entries keep their address when a listener adds other names.
    auto at = events.named.find(event.name);
    return at == events.named.end() ? nullptr : &at->second;
  });
}

Signal<NamedEvent&>& Node::sigEvent(const QString& name) {
  return events().named[name];
}
void Node::dispatchEvent(const QString& name) {
  tell(name, {}, false);
}
void Node::dispatchEvent(const QString& name, const Value& data) {
  tell(name, data, false);
}
void Node::bubbleEvent(const QString& name) {
  tell(name, {}, true);
}
void Node::bubbleEvent(const QString& name, const Value& data) {
  tell(name, data, true);
}

Signal<NamedEvent&>& Node::sigFocusIn() {
  return sigEvent(NamedEvent::FocusIn);
}
Signal<NamedEvent&>& Node::sigFocusOut() {
  return sigEvent(NamedEvent::FocusOut);
}

void Node::tellAddedToStage() {
  // Set first, so that the hook and the listeners already find the node on the stage.
  onStage_ = true;
  // One node's failure must not leave the rest of its tree half on the stage.
  Guard::run("stage", [this] { onAddedToStage(); });
  if (events_) events_->addedToStage.dispatch();
}

void Node::tellRemovedFromStage() {
  onStage_ = false;
  // The focus is given up before the hook and the listeners run; for them isOnStage() is already
  // false.
  if (hasFocus_) Stage::get().setFocus(nullptr);
  Guard::run("stage", [this] { onRemovedFromStage(); });
  if (events_) events_->removedFromStage.dispatch();
}
