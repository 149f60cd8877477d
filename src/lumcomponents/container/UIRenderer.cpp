/*
 * Builds a row's nodes once from its layout and keeps each with its slot and side. Drawing then
 * works from that list and can be repeated: it sets x and width in the slots, lays the nodes out
 * and places them. The height is read back from those positions, so it only holds after drawing.
 */
#include "lumcomponents/container/UIRenderer.h"

#include <span>

#include "lumcomponents/UI.h"
#include "lumcomponents/picture/UIImage.h"
#include "zel/core/Console.h"

static const bool hasRendererTag = UI::extend<UIRenderer>("renderer");

void UIRenderer::initialise() {
  for (const LayoutXml& child : xml().children()) {
    Attributes slot = attributes_.copy(xml(), true);
    slot.x = slot.y = 0;
    slot.parse(child);
    if (Ref<Container> node = UI::containers(this, child, slot)) {
      laidOut_.push_back({node, slot, child.says("alignH", "right")});
    } else {
      Console::log("a renderer passes over <" + child.tag() + ">");
    }
  }
}

void UIRenderer::drawComponent() {
  std::span<Child> stacked = laidOut_;
  Ref<UIImage> picture = stacked.empty() ? nullptr : stacked.front().node.as<UIImage>();
  if (picture) stacked = stacked.subspan(1);

  double left = picture ? picture->width() + attributes_.paddingH : 0;
  double right = attributes_.widthH(), y = 0;
  for (auto& [node, slot, isAtRight] : stacked) {
    slot.x = left;
    slot.width = std::max(right - left, 0.0);
    // The layout comes before the width is read, because a node at the right edge is placed by the
    // width that it takes in its slot.
    if (auto* component = dynamic_cast<IComponentUI*>(node.get())) component->layout(slot);
    if (isAtRight) right -= node->width();
    node->setPosition(isAtRight ? right : left, y);
    if (!isAtRight) y += node->height() + attributes_.paddingV;
  }

  // The padding is added back since y also counts a gap after the last line. Two lines of 15 with
  // gaps of 5 make y 40, so beside a picture of 40 they move down 2.5.
  double down = picture ? (picture->height() - y + attributes_.paddingV) / 2 : 0;
  for (Child& child : stacked) child.node->setY(child.node->y() + std::max(down, 0.0));
}

double UIRenderer::height() const {
  double bottom = 0;
  for (const Child& child : laidOut_) {
    bottom = std::max(bottom, child.node->y() + child.node->height());
  }
  return bottom;
}

void UIRenderer::destructor() {
  UIContainerBaseClass::destructor();
  for (const Child& child : laidOut_) {
    if (auto* component = dynamic_cast<IComponentUI*>(child.node.get())) component->destructor();
  }
}
