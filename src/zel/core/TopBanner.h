#pragma once

#include "platform/base/Signal.h"

/// A strip along the top edge that isn't part of the game. Whoever shows and hides one tells it
/// here, and the whole game makes room: it moves down by half of the strip's height.
class TopBanner {
 public:
  TopBanner() = delete;

  static void show(double height) {
    height_ = height;
    sigShow.dispatch(height);
  }
  static void hide() {
    height_ = 0;
    sigHide.dispatch();
  }
  /// 0 when there is none.
  static double height() { return height_; }
  static double offset() { return height_ / 2; }

  static inline Signal<double> sigShow;  // its height
  static inline Signal<> sigHide;

 private:
  static inline double height_ = 0;
};
