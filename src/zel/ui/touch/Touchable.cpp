/*
 * The parts of `Touchable` that don't depend on its base class.
 */
#include "zel/ui/touch/Touchable.h"

#include "platform/stage/Stage.h"

QRectF touch_detail::placeOnStage(const Node& node) {
  return node.boundsIn(Stage::get());
}

QString touch_detail::describe(const Node& node) {
  QString text = node.toString() + ' ' + node.name();
  if (const Node* parent = node.parent()) {
    text += "::" + parent->toString() + ' ' + parent->name();
  }
  return text;
}

// A node without a parent counts as hidden. Higher ancestors aren't asked here, but `areaAt` does
// ask them.
bool touch_detail::isHidden(const Node& node) {
  return !node.visible() || !node.parent() || !node.parent()->visible();
}
