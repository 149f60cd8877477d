/*
 * Turns a finger on the room into positions for dragging a piece. A rectangle as wide as the main
 * screen gives it its surface, and the touch area is refreshed after each fitting and each switch
 * on or off.
 */
#include "scenes/deco/modes/RoomTouchArea.h"

#include "platform/display/Shape.h"
#include "zel/screen/ScreenResolutionUtil.h"

void RoomTouchArea::setUp() {
  TouchSprite::setUp();
  isDisabled = true;
  ScreenResolutionUtil::keepFitted(*this, [this, surface = addChild(make<Shape>())] {
    QRectF room = ScreenResolutionUtil::getMainScreenRect();
    surface->clear().fill(0, 0).rect(room.x(), 0, room.width(), room.height());
    refreshTouchArea();
  });
}

void RoomTouchArea::setEnabled(bool enabled) {
  isDisabled = !enabled;
  refreshTouchArea();
}

void RoomTouchArea::addTouchArea() {
  // While it is disabled nothing is registered, even when a refit asks for it.
  if (!isDisabled) TouchSprite::addTouchArea();
}

// If the area begins at (0, 60) and the bounds at (0, 0), a touch at (100, 160) is reported as
// (100, 100).
void RoomTouchArea::onMove(QPointF place) {
  // A banner may have moved the whole game on the stage.
  sigTouch.dispatch(place - (area_->rect.topLeft() - bounds().topLeft()));
}

// The release counts as a last move, so a mere tap places the piece too.
void RoomTouchArea::onUp(QPointF place) {
  TouchSprite::onUp(place);
  onMove(place);
}
