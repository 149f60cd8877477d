/*
 * Resizes a background by stretching the art it was drawn from and putting the new drawings,
 * positions and text widths into the nodes that already stand in the tree. `onArtBuilt` lists
 * those nodes in the order in which `reshape` later walks the stretched art, so both walks must
 * step into the same children.
 */
#include "platform/art/StretchedArt.h"

#include <algorithm>
#include <cmath>

#include "platform/art/ArtBudget.h"
#include "platform/display/Shape.h"
#include "platform/display/VectorDrawing.h"
#include "platform/text/Text.h"

void StretchedArt::onArtBuilt(const ArtNode& art) {
  stretch_ = *art.stretch;
  overhang_ = contentBounds().size() - stretch_.size;
  // A scale of 0 counts as 1, since the setters divide by this. They take the sign from the node's
  // current scale instead.
  auto magnitude = [](double scale) { return scale == 0 ? 1 : std::abs(scale); };
  artScale_ = {magnitude(art.scaleX), magnitude(art.scaleY)};
  collect(art, *this);
}

void StretchedArt::collect(const ArtNode& art, const Container& built) {
  for (size_t i = 0; i < art.children.size(); ++i) {
    const ArtNode& child = *art.children[i];
    const Ref<Node>& node = built.children()[i];
    parts_.push_back(node);
    if (child.className.isEmpty() && !child.children.empty()) collect(child, *node.as<Container>());
  }
}

// With corners of 10 at each side, no overhang and an art scale of 1, a width of 5 is held at 20
// and scaled by 0.25.
void StretchedArt::setWidth(double width) {
  double least = stretch_.corners.left() + stretch_.corners.right();
  double own = std::max(width / artScale_.width() - overhang_.width(), least);
  resize({own, stretch_.size.height()});
  setScaleX(std::copysign(width / (own + overhang_.width()), scaleX()));
}

void StretchedArt::setHeight(double height) {
  double least = stretch_.corners.top() + stretch_.corners.bottom();
  double own = std::max(height / artScale_.height() - overhang_.height(), least);
  resize({stretch_.size.width(), own});
  setScaleY(std::copysign(height / (own + overhang_.height()), scaleY()));
}

void StretchedArt::resize(QSizeF size) {
  if (size == stretch_.size) return;
  stretch_.size = size;
  size_t next = 0;
  ArtBudget budget;
  // Stretches from `drawn` at `drawnSize` each time, not from the last result.
  reshape(*stretch_.drawn->stretched(stretch_.drawnSize, size, stretch_.corners, budget), next);
}

void StretchedArt::reshape(const ArtNode& art, size_t& next) {
  for (const auto& child : art.children) {
    const Ref<Node>& node = parts_.at(next++);
    node->setPosition(child->x, child->y);
    if (!child->className.isEmpty()) continue;  // what is inside is that class's own business
    if (auto shape = node.as<Shape>()) shape->setDrawing(child->drawing.as<VectorDrawing>());
    if (auto text = node.as<Text>()) text->set(&TextStyle::width, child->textStyle->width);
    reshape(*child, next);
  }
}
