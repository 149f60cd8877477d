/*
 * Turns a touch or a drag into a permitted position. `move` and `setPositionByTouchPoint` each
 * work out a top left corner and hand it to `setPosition`, which finds the kind of the piece,
 * limits the corner, places the sprite and then tells the listeners. The limiting itself only
 * calculates and changes no sprite.
 */
#include "scenes/deco/LayoutHelper.h"

#include "scenes/room/deco/DecoItemSprite.h"

namespace {

using PieceKind = LayoutHelper::Kind;

PieceKind kindOfPiece(const DecoItemSprite& sprite) {
  if (sprite.isOverWall()) return PieceKind::OverWall;
  if (sprite.isCeiling()) return PieceKind::Ceiling;
  bool isBehind = !sprite.isOverfloor() && sprite.smallObjOrder() != SmallObjOrder::FRONT_TABLE;
  return isBehind ? PieceKind::SmallBehind : PieceKind::SmallInFront;
}

/// What is too long for the range keeps to the end that it has passed.
double within(double start, double length, double first, double last) {
  return start < first ? first : std::min(start, last - length);
}

double limitPieceX(PieceKind kind, double x, double width) {
  double left = LayoutHelper::otherArea.left(), right = LayoutHelper::otherArea.right();
  if (width >= 80 && width <= 400) {
    // Such a piece may hang half outside: at width 100 the bounds are -147 and 644, so `x` ends at
    // 544.
    return within(x, width, std::trunc(left - width / 2), std::trunc(right + width / 2));
  }
  bool coversRoom = kind == PieceKind::Ceiling && width > 550;
  // At width 700 this keeps `x` between about -105.96 and -97.65, so neither side of the area is
  // left bare.
  if (coversRoom) return x > left ? left : std::max(x, right - width);
  return within(x, width, left, right);
}

double limitPieceY(PieceKind kind, double y, double height) {
  if (kind == PieceKind::Ceiling) return 0;
  if (kind == PieceKind::OverWall) return within(y, height, 0, LayoutHelper::overWallArea.bottom());
  QRectF band = kind == PieceKind::SmallBehind ? LayoutHelper::smallobjAreaShort
                                               : LayoutHelper::smallobjAreaLong;
  // The bottom edge is what is limited: a piece behind furniture, 100 high and asked to stand at
  // 250, goes to 184.
  return std::clamp(y, band.top() - height, band.bottom() - height);
}

}  // namespace

QPointF LayoutHelper::limit(Kind kind, const QRectF& asked) {
  return {limitPieceX(kind, asked.x(), asked.width()),
          limitPieceY(kind, asked.y(), asked.height())};
}

void LayoutHelper::setPosition(DecoItemSprite& sprite, QPointF topLeft) {
  Kind kind = kindOfPiece(sprite);
  QPointF place = limit(kind, {topLeft, QSizeF(sprite.itemWidth(), sprite.itemHeight())});
  // Only a piece that was pushed up is reported; one pushed down from the top edge is not.
  if (kind == Kind::SmallBehind && place.y() < topLeft.y()) sigOverSmallObjAreaShort.dispatch();
  sprite.setPosition(place.x(), place.y());
  sigSetPosition.dispatch(Ref(&sprite));
}

void LayoutHelper::setPositionByTouchPoint(DecoItemSprite& sprite, QPointF point) {
  setPosition(sprite, point - QPointF(sprite.itemWidth(), sprite.itemHeight()) / 2);
}

void LayoutHelper::move(DecoItemSprite& sprite, double dx, double dy) {
  setPosition(sprite, {sprite.x() + dx, sprite.y() + dy});
}
