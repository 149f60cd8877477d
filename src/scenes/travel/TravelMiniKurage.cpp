/*
 * Slides the jellyfish in and out; its balloon and touch area come back only when the slide in has
 * ended.
 */
#include "scenes/travel/TravelMiniKurage.h"

#include "async/Tween.h"

void TravelMiniKurage::slideIn(QPointF from, double toX) {
  setPosition(from.x(), from.y());
  setFukidashiVisile(false);
  removeTouchArea();
  slide_ = Tween::to(this, 1, {.x = toX}, Ease::QuadOut);
  slide_->done().then(this, [this] {
    setFukidashiVisile(true);
    if (!isDisabled) refreshTouchArea();
  });
}

Future<> TravelMiniKurage::slideOut(double toX) {
  sleep();
  // If it leaves before it has arrived, the two slides would otherwise both pull at x.
  if (slide_) slide_->stop();
  slide_ = Tween::to(this, 0.5, {.x = toX}, Ease::QuadIn);
  return slide_->done().chain(this, [this] { removeFromParent(); });
}

void TravelMiniKurage::setFukidashiVisile(bool visible) {
  find("fukidashi")->setVisible(visible);
}
