/*
 * Turns open() and close() into slides of one node; isOpen_ holds the direction last asked for and
 * slide_ the latest tween.
 */
#include "ui/window/SlidingPanel.h"

#include "platform/display/Container.h"

void SlidingPanel::open(Container& layer) {
  if (std::exchange(isOpen_, true)) return setTouchable(!isMoving());
  if (!panel_->parent()) {
    panel_->setPosition(track_.outside.x(), track_.outside.y());
    layer.addChild(Ref(panel_));
  }
  slideTo(track_.inside).then(panel_, [this] {
    setTouchable(true);
    sigOpened.dispatch();
  });
  sigOpen.dispatch();
}

void SlidingPanel::close(bool immediately) {
  if (std::exchange(isOpen_, false)) {
    slideTo(track_.outside).then(panel_, [this] { onClosed(); });
    sigClose.dispatch();
  }
  // A panel that is already closing gets here too, so a second call can cut short the slide that
  // the first began.
  if (!immediately || !isMoving()) return;
  slide_->stop();
  onClosed();
}

Future<> SlidingPanel::slideTo(QPointF place) {
  setTouchable(false);
  // When the panel turns back midway, two tweens would otherwise pull it at once.
  if (slide_) slide_->stop();
  slide_ = Tween::to(panel_, track_.seconds, {.x = place.x(), .y = place.y()}, Ease::QuadOut);
  return slide_->done();
}

void SlidingPanel::onClosed() {
  panel_->removeFromParent();
  sigClosed.dispatch();
}
