/*
 * Checks where LayoutHelper::limit() puts a piece of furniture that was asked to stand outside its
 * bounds. Each row gives the kind, the rectangle asked for and the corner expected in return.
 */
#include <gtest/gtest.h>

#include "scenes/deco/LayoutHelper.h"

TEST(LayoutLimitTest, APieceGoesToTheNearestPlaceThatItsKindAllows) {
  using enum LayoutHelper::Kind;
  // In front, widths from 80 to 400 may stick out by half: 100 wide stops at -97 - 50 = -147. At
  // 79 or 401 the left edge stops at -97.65. A ceiling piece 700 wide asked for at -200 would end
  // at 500, so it moves to 594.0375 - 700 = -105.9625.
  const struct {
    LayoutHelper::Kind kind;
    QRectF asked;
    QPointF given;
  } cases[] = {
      {SmallInFront, {-300, 200, 100, 50}, {-147, 200}},
      {SmallInFront, {700, 200, 100, 50}, {544, 200}},
      {SmallInFront, {-300, 200, 79, 50}, {-97.65, 200}},
      {SmallInFront, {-300, 200, 80, 50}, {-137, 200}},
      {SmallInFront, {-900, 200, 400, 50}, {-297, 200}},
      {SmallInFront, {-900, 200, 401, 50}, {-97.65, 200}},
      {SmallInFront, {10, 250, 50, 50}, {10, 250}},
      {SmallInFront, {10, 350, 50, 50}, {10, 322}},
      {SmallInFront, {10, -70, 50, 100}, {10, -56}},
      {SmallBehind, {10, 250, 50, 50}, {10, 234}},
      {OverWall, {10, 100, 50, 150}, {10, 42}},
      {OverWall, {10, -10, 50, 150}, {10, 0}},
      {Ceiling, {700, 90, 100, 50}, {544, 0}},
      {Ceiling, {700, 90, 550, 50}, {44.0375, 0}},
      {Ceiling, {0, 90, 600, 50}, {-97.65, 0}},
      {Ceiling, {-98, 90, 600, 50}, {-5.9625, 0}},
      {Ceiling, {-100, 90, 700, 50}, {-100, 0}},
      {Ceiling, {-200, 90, 700, 50}, {-105.9625, 0}},
  };
  for (const auto& one : cases) {
    // The rows have no names, so a failure reports the row's index.
    SCOPED_TRACE(&one - cases);
    QPointF place = LayoutHelper::limit(one.kind, one.asked);
    EXPECT_NEAR(place.x(), one.given.x(), 1e-9);
    EXPECT_NEAR(place.y(), one.given.y(), 1e-9);
  }
}
