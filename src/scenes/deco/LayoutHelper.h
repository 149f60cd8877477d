#pragma once

#include <QRectF>

#include "platform/base/Signal.h"

class DecoItemSprite;

/// Where a decoration may stand, in room units. No place is refused: the piece goes to the nearest
/// one that its kind and layer allow.
class LayoutHelper {
 public:
  LayoutHelper() = delete;

  /// The room of the widest screen. Saved rooms were arranged with this factor, which is not quite
  /// that at which the room is drawn.
  static constexpr double ToRoom = 372. / 640;
  static constexpr QRectF otherArea{-168 * ToRoom, 0, 1190 * ToRoom, 372};
  static constexpr QRectF overWallArea{otherArea.x(), 0, otherArea.width(), 192};
  /// Where small things may end: those in front or on the floor, and those behind furniture.
  static constexpr QRectF smallobjAreaLong{otherArea.x(), 44, otherArea.width(), 328};
  static constexpr QRectF smallobjAreaShort{otherArea.x(), 44, otherArea.width(), 240};

  enum class Kind : std::uint8_t { OverWall, Ceiling, SmallInFront, SmallBehind };
  /// The top left corner of a piece that was asked to take that place.
  static QPointF limit(Kind kind, const QRectF& asked);

  static void setPosition(DecoItemSprite& sprite, QPointF topLeft);
  /// With its middle there.
  static void setPositionByTouchPoint(DecoItemSprite& sprite, QPointF point);
  static void move(DecoItemSprite& sprite, double dx, double dy);

  static inline Signal<Ref<DecoItemSprite>> sigSetPosition;
  /// A piece behind furniture was asked to stand too low.
  static inline Signal<> sigOverSmallObjAreaShort;
};
