/*
 * Ties a clip's touch area to its life on the stage: measured at each arrival, registered unless
 * the sprite is disabled, and following its visibility.
 */
#include "zel/ui/component/TouchSprite.h"

namespace {
const bool knowsTouchSprite = Art::addClass<TouchSprite>("TouchSprite");
}

void TouchSprite::onArtRead(ArtNode& art, ArtBudget& budget) {
  if (art.timeLine.isEmpty()) art.timeLine = "1";  // a single frame
  Clip::onArtRead(art, budget);
}

void TouchSprite::onAddedToStage() {
  Touchable::onAddedToStage();
  measureNewArea();
  if (!isDisabled) addTouchArea();
}

void TouchSprite::onVisibleChanged() {
  Touchable::onVisibleChanged();
  followVisibility();
}

void TouchSprite::simpleAddTouchArea() {
  // Does nothing before the first measurement or off the stage.
  if (area_ && isOnStage()) registerArea();
}
