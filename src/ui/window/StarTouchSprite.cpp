/*
 * Builds a star that starts dim, reports a touch on the press and hops.
 */
#include "ui/window/StarTouchSprite.h"

#include "async/Tween.h"
#include "platform/display/Shape.h"

void StarTouchSprite::setUp() {
  TouchSprite::setUp();
  auto around = addChild(make<Shape>());
  // Alpha 0 keeps it unseen while it spans x from -20 to 72 and y from -30 to 80.
  around->fill(0xFFFFFF, 0).rect(-20, -30, 92, 110);
  star_ = addChild(Art::make<Node>("ui/rate.svg#ButtonImageStar"));
  refreshView(false);
}

void StarTouchSprite::refreshView(bool undark) {
  star_->setColors(undark ? ColorMatrix() : ColorMatrix::brightness(0.45F));
}

void StarTouchSprite::onDown(QPointF place) {
  TouchSprite::onDown(place);
  sigDown.dispatch(this);
  // A little hop.
  star_->setY(-10);
  Tween::to(star_.get(), 0.35, {.y = 0}, Ease::BounceOut);
}
