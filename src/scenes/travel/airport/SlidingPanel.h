#pragma once

#include "async/Tween.h"
#include "platform/art/View.h"

/// A view that slides in from beyond the screen's edge, and is on the stage only from then until it
/// has slid out again. Its buttons work while it stands still.
template <class T>
class SlidingPanel : public ViewOf<T> {
 public:
  bool isOpen() const { return isOpen_; }

  /// One that is open already stays where it is.
  void open(Container& layer) {
    if (std::exchange(isOpen_, true)) return setTouchable(!slide_->isRunning());
    if (!this->parent()) {
      this->setPosition(T::Outside.x(), T::Outside.y());
      layer.addChild(Ref<T>(static_cast<T*>(this)));
    }
    slideTo(T::Inside).then(this, [this] { setTouchable(true); });
  }

  void close() {
    if (!std::exchange(isOpen_, false)) return;
    slideTo(T::Outside).then(this, [this] { this->removeFromParent(); });
  }

 protected:
  virtual void setTouchable(bool touchable) = 0;

 private:
  Future<> slideTo(QPointF place) {
    setTouchable(false);
    if (slide_) slide_->stop();
    slide_ = Tween::to(this, T::SlideTime, {.x = place.x(), .y = place.y()}, Ease::QuadOut);
    return slide_->done();
  }

  bool isOpen_ = false;
  Ref<Tween> slide_;
};
