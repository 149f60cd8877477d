/*
 * Samples the child's box and the part shared with the parent, and gives the share of the child's
 * opaque units that fall on opaque units of the parent. Each sample goes from room units through
 * pixelOf() to a pixel of the trimmed picture. The rounding on that way is part of the result, so
 * reordering it can change ratios.
 */
#include "scenes/room/deco/ItemOverlap.h"

#include "platform/display/Pixels.h"
#include "zel/display/LayoutConst.h"

namespace {

constexpr unsigned FaintAlpha = 50;  // shadows and soft edges don't count
constexpr double LargeBox = 10000;   // square units

// With two pixels a unit, inRoom 110.3, placed 100, bounds -3.2 and trim 1.5 give floor(20.6) =
// 20, then trunc(26.4) = 26, and 26 - 3 = 23.
int pixelOf(double inRoom, int placed, double bounds, double trim) {
  constexpr double Scale = LayoutConst::DECOITEM_BITMAP_SCALE;
  double pixel = std::floor(Scale * (inRoom - placed));
  pixel = std::trunc(pixel - Scale * bounds);
  return static_cast<int>(pixel - Scale * trim);
}

/// The square units of the area for which the test holds, judged by every step-th.
template <class Test>
int unitsWhere(const QRectF& area, int step, Test test) {
  int count = 0;
  for (int y = 0; y < area.height(); y += step) {
    for (int x = 0; x < area.width(); x += step) count += test(area.left() + x, area.top() + y);
  }
  // With step 2 each sample stands for four square units, so a 5 by 5 area, sampled at 0, 2 and 4,
  // can count up to 36.
  return count * step * step;
}

}  // namespace

unsigned ItemOverlap::Item::pixelAt(double x, double y) const {
  int u = pixelOf(x, placement.x, picture.spriteBounds.x(), picture.trimOffset.x());
  int v = pixelOf(y, placement.y, picture.spriteBounds.y(), picture.trimOffset.y());
  return picture.bitmap->pixels()->pixel(u, v);
}

bool ItemOverlap::Item::isOpaqueAt(double x, double y) const {
  return pixelAt(x, y) >> 24 > FaintAlpha;
}

double ItemOverlap::calculateOverlapRatio(const Item& child, const Item& parent) {
  QRectF box = child.getItemBounds(), shared = box & parent.getItemBounds();
  if (shared.isEmpty()) return 0;
  auto inChild = [&](double x, double y) { return child.isOpaqueAt(x, y); };
  int step = box.width() * box.height() > LargeBox ? 2 : 1;
  int whole = unitsWhere(box, step, inChild);
  // The coarse grid can miss thin shapes entirely. The finer step then also holds for the shared
  // area, which keeps both counts comparable.
  if (whole == 0 && step == 2) whole = unitsWhere(box, --step, inChild);
  if (whole == 0) return 0;
  int covering = unitsWhere(shared, step, [&](double x, double y) {
    return inChild(std::floor(x), std::floor(y)) && parent.isOpaqueAt(std::floor(x), std::floor(y));
  });
  double ratio = 100.0 * covering / whole;
  sigTested.dispatch(child, parent, ratio);
  return ratio;
}
