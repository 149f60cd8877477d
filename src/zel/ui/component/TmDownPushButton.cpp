/*
 * Repeats a touch while the finger stays down, by means of an invisible actor given to the
 * director. A press starts it; lifting, straying and a forgotten touch all end it through
 * `release`.
 */
#include "zel/ui/component/TmDownPushButton.h"

#include "zel/core/Director.h"

namespace {
const bool knowsTmDownPushButton = Art::addClass<TmDownPushButton>("TmDownPushButton");
}

void TmDownPushButton::onDown(QPointF place) {
  TmButton::onDown(place);
  // A holder left from an earlier press would go on counting beside the new one.
  release();
  heldTime_ = 0;
  holder_ = make<InvisibleActor>();
  holder_->setUpdateFunc([this](double delta) { hold(delta); });
  Director::addActor(holder_);
}

void TmDownPushButton::hold(double delta) {
  heldTime_ += delta;
  // `heldTime_` isn't set back, so after the first 0.7 seconds every further step reports a touch.
  if (heldTime_ < DOWN_TIME || isDisabled) return;
  Ref<TmDownPushButton> self(this);
  onTouched();
}

void TmDownPushButton::onUp(QPointF place) {
  Ref<TmDownPushButton> self(this);
  release();
  TmButton::onUp(place);
}

void TmDownPushButton::onOut() {
  release();
  TmButton::onOut();
}

void TmDownPushButton::forgetTouch() {
  release();
  TmButton::forgetTouch();
}

void TmDownPushButton::release() {
  if (Ref<InvisibleActor> holder = std::exchange(holder_, nullptr)) Director::removeActor(holder);
}
