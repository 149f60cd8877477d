/*
 * Picks out the part of a long column between two heights by binary search, and measures the whole
 * without asking each child. Stamps may come in any order, so each carries running extremes, which
 * are sorted even where the stamps are not.
 */
#include "platform/display/Strip.h"

#include <algorithm>

#include "platform/display/Drawing.h"

Strip::Strip() = default;
Strip::~Strip() = default;

void Strip::stamp(const Node& node, QPointF place) {
  Ref<Drawing> drawing(node.drawing());
  QRectF box = drawing->bounds().translated(place);
  // After tops of 0 and 50, a new one of 20 lowers the second's `highest` to 20 and stops at the
  // first, since none before that has a greater one.
  for (auto at = stamps_.rbegin(); at != stamps_.rend() && at->highest > box.top(); ++at) {
    at->highest = box.top();
  }
  stamped_ |= box;
  stamps_.push_back({std::move(drawing), place, stamped_.bottom(), box.top()});
  changed();
}

void Strip::clearStamps() {
  stamps_.clear();
  stamped_ = {};
  changed();
}

std::span<const Ref<Node>> Strip::childrenBetween(double top, double bottom) const {
  auto begin = children().begin() + std::min(numFree_, numChildren()), end = children().end();
  auto firstBelow = [&](double y) {
    return std::partition_point(begin, end, [y](const Ref<Node>& node) { return node->y() <= y; });
  };
  // The one that begins above the top reaches into it, and each may overlap its neighbours.
  auto first = firstBelow(top), last = firstBelow(std::max(top, bottom));
  // With ordered children at 0, 100, 200, 300 and 400, heights 250 to 320 give those from 100 to
  // 400.
  return {first - std::min<std::ptrdiff_t>(2, first - begin), last + (last != end)};
}

std::span<const Strip::Stamp> Strip::stampsBetween(double top, double bottom) const {
  // Those before the first end above `top`; those after the last begin below `bottom`.
  auto first = std::ranges::lower_bound(stamps_, top, {}, &Stamp::lowest);
  return {first, std::ranges::upper_bound(first, stamps_.end(), bottom, {}, &Stamp::highest)};
}

void Strip::addBounds(const Matrix& matrix, QRectF& bounds) const {
  QRectF box = stamped_;
  for (int i = 0; i < numChildren(); ++i) {
    // To measure those in between would lay out every text of the column.
    if (i <= numFree_ || i == numChildren() - 1) box |= childAt(i)->bounds();
  }
  if (box.isEmpty()) return;
  // A negative width means that there are no bounds yet to join.
  bounds = bounds.width() < 0 ? matrix.map(box) : bounds | matrix.map(box);
}
