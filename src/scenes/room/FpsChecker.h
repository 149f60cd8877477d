#pragma once

#include <algorithm>
#include <deque>

#include "zel/core/InvisibleActor.h"

/// Counts the frames of each second, and tells when the device doesn't keep up.
class FpsChecker : public InvisibleActor {
 public:
  static constexpr size_t INTERVAL = 3;  // so many seconds are looked at together
  static constexpr int TARGET_FPS = 15;

  Signal<> sigLatency;

  void update(double delta) override {
    ++drawCount_;
    passedTime_ += delta;
    if (passedTime_ < 1) return;
    sumFps_.push_back(drawCount_ - 1);
    if (sumFps_.size() > INTERVAL) sumFps_.pop_front();
    passedTime_ = drawCount_ = 0;
    if (sumFps_.size() == INTERVAL && std::ranges::min(sumFps_) < TARGET_FPS) sigLatency.dispatch();
  }

 private:
  double passedTime_ = 0;
  int drawCount_ = 0;
  std::deque<int> sumFps_;
};
