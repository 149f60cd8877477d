/*
 * Collects guide lines in one shared shape on the top layer, until clearLines() empties it.
 */
#include "scenes/development/DebugLineDrawer.h"

#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

WeakRef<Shape> guideLines;

}  // namespace

void DebugLineDrawer::drawHorizontalLine(double y, unsigned color, double thickness) {
  // The shape is held weakly, so it is made anew if it has gone.
  if (!guideLines) guideLines = Director::topLayerSprite()->addLasting(make<Shape>());
  QRectF screen = ScreenResolutionUtil::getStageScreenRect();
  // Drops the alpha byte: 0xFFFF0000 becomes 0xFF0000.
  Shape& lines = guideLines.get()->line(thickness, color & 0xFFFFFF);
  lines.moveTo(screen.left(), y).lineTo(screen.right(), y);
}

void DebugLineDrawer::drawHorizontalLineByRoomContainerY(double roomY, unsigned color,
                                                         double thickness) {
  // Room coordinates become stage coordinates by this factor.
  drawHorizontalLine(roomY * LayoutConst::ROOM_OBJECT_SCALE, color, thickness);
}

void DebugLineDrawer::clearLines() {
  if (guideLines) guideLines.get()->clear();
}
