/*
 * Takes a snapshot of the visible nodes and answers from it what can be found, seen and touched.
 * The constructor walks the tree once, carrying matrix, mask and alpha down from parent to child,
 * and `called` then searches that list. `reach` goes further and asks the live touch and pointer
 * handling whether a finger at a place would get to the button. The snapshot keeps plain pointers,
 * so it must not be used once nodes may have gone.
 */
#include "support/Sight.h"

#include "lumcomponents/container/UIScrollVertical.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/HasTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

constexpr double FaintestAlpha = 0.02;

/// Whether a finger at that place works the button.
bool works(Node& button, QPointF place) {
  for (const QRectF& view : Driver::nativeViews()) {
    // The button's own text field may lie over it.
    if (view.contains(place)) return button.boundsIn(Stage::get()).contains(view);
  }
  Ref<TouchArea> under = TouchManager::areaAt(place);
  // A button with a touch area is judged by that alone: the area on top at this place has to be
  // its own.
  if (dynamic_cast<HasTouchArea*>(&button)) return under && under == Sight::areaOf(&button);
  if (!TouchManager::enableMouseEvent()) return false;
  Node& target = Stage::get().pointerTarget(place);
  if (button.holds(&target)) return true;
  // A scroller takes the presses for its controls, and passes them on.
  Node* scroller = Sight::scrollerAround(&button);
  // Here the press lands on something inside the scroller that itself contains the button.
  return scroller && scroller->holds(&target) && target.holds(&button);
}

}  // namespace

QRectF Sight::Seen::bounds() const {
  QRectF whole = toStage.map(node->contentBounds());
  return mask ? whole & *mask : whole;
}

QRectF Sight::Seen::shown() const {
  return bounds() & Stage::get().screen().visible();
}

Sight::Sight() {
  add(Stage::get(), {}, {}, 1);
  // Nodes that serve as masks aren't seen themselves. They go after the walk, since a mask may
  // have been visited before the node that uses it.
  std::erase_if(all_, [this](const Seen& seen) {
    return std::ranges::any_of(masks_, [&](const Node* mask) { return mask->holds(seen.node); });
  });
}

void Sight::add(Node& node, const Matrix& parent, std::optional<QRectF> mask, double alpha) {
  // Alpha multiplies on the way down: 0.1 within 0.1 gives 0.01, which is below the limit. The
  // return also leaves out everything inside the node.
  alpha *= node.alpha();
  if (!node.visible() || alpha < FaintestAlpha) return;
  Matrix toStage = parent * node.matrix();
  // The node's own mask cuts the node as well as its children, and nested masks leave what they
  // have in common. A mask counts as its bounding rectangle, whatever its shape.
  if (const Ref<Node>& own = node.mask()) {
    masks_.push_back(own.get());
    QRectF through = maskBounds(node);
    mask = mask ? *mask & through : through;
  }
  all_.push_back({&node, toStage, mask});
  if (Container* container = node.asContainer()) {
    for (const Ref<Node>& child : container->children()) add(*child, toStage, mask, alpha);
  }
}

std::vector<Sight::Seen> Sight::called(const QString& nameOrText) const {
  std::vector<Seen> named, saying, holding;
  // Backwards, because the list runs from back to front and the front-most has to come first.
  for (auto at = all_.rbegin(); at != all_.rend(); ++at) {
    if (at->node->name() == nameOrText) {
      named.push_back(*at);
    } else if (auto* text = at->node->asContainer() ? nullptr : dynamic_cast<Text*>(at->node)) {
      // A text must be on the screen to count, while a node found by its name counts even when it
      // lies outside.
      if (!text->text().contains(nameOrText) || at->shown().isEmpty()) continue;
      (text->text() == nameOrText ? saying : holding).push_back(*at);
    }
  }
  return !named.empty() ? named : !saying.empty() ? saying : holding;
}

QRectF Sight::maskBounds(const Node& node) {
  // The node must have a mask, as it is dereferenced unasked.
  const Node& mask = *node.mask();
  // One that isn't in the tree has its place within the node.
  Matrix toStage = mask.parent() ? mask.stageMatrix() : node.stageMatrix() * mask.matrix();
  return toStage.map(mask.contentBounds());
}

bool Sight::isButton(Node* node) {
  if (!node->asContainer() || !node->parent()) return false;
  return dynamic_cast<HasTouchArea*>(node) || node->sigClick().numListeners() > 0 ||
         node->sigPointerDown().numListeners() > 0;
}

Node* Sight::buttonAround(Node* node) {
  while (node && !isButton(node)) node = node->parent();
  return node;
}

Node* Sight::buttonAt(QPointF place) {
  if (Ref<TouchArea> area = TouchManager::areaAt(place)) return area->owner.get();
  if (!TouchManager::enableMouseEvent()) return nullptr;
  return buttonAround(&Stage::get().pointerTarget(place));
}

Node* Sight::scrollerAround(const Node* node) {
  Node* around = node->parent();
  while (around && !dynamic_cast<UIScrollVertical*>(around)) around = around->parent();
  return around;
}

TouchArea* Sight::areaOf(Node* node) {
  auto* owner = dynamic_cast<HasTouchArea*>(node);
  Ref<TouchArea> area = owner ? owner->getTouchArea() : nullptr;
  return area && TouchManager::hasArea(area) ? area.get() : nullptr;
}

std::optional<QPointF> Sight::reach(const Seen& seen) {
  QRectF shown = seen.shown();
  if (shown.isEmpty()) return {};
  Node* button = buttonAround(seen.node);
  // What belongs to no button needs only to show; whether something covers it isn't asked.
  if (!button) return shown.center();
  // Tries the middle first and then places nearer the edges, for buttons that are partly covered.
  // On one of 100 by 50 that is (50, 25), (20, 25), (80, 25), then (50, 10) and so on.
  for (double down : {0.5, 0.2, 0.8}) {
    for (double across : {0.5, 0.2, 0.8}) {
      QPointF place = shown.topLeft() + QPointF(shown.width() * across, shown.height() * down);
      if (works(*button, place) && TouchManager::isSeen(place)) return place;
    }
  }
  return {};
}

QString Sight::describe() const {
  QStringList texts, buttons;
  for (const Seen& seen : all_) {
    if (auto* text = dynamic_cast<Text*>(seen.node); text && !seen.shown().isEmpty()) {
      texts << '"' + text->text().left(60).replace('\n', "\\n") + '"';
    } else if (isButton(seen.node)) {
      QString name = seen.node->name().isEmpty() ? seen.node->className() : seen.node->name();
      buttons << (reach(seen) ? name : '(' + name + ')');
    }
  }
  Ref<Scene> scene = Director::runningScene();
  return "  scene: " + (scene ? scene->className() : "none") + "\n  texts: " + texts.join(' ') +
         "\n  buttons (out of reach): " + buttons.join(' ');
}
