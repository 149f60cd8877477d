#pragma once

#include <algorithm>
#include <functional>

#include "platform/base/ClassInfo.h"

/// One call that waits for its time. It counts the time of frames, so it stands still in the
/// background, and one that belongs to a scene also while another scene covers that.
class DelayedFunction : public Object {
 public:
  DelayedFunction(double seconds, Tie owner, std::function<void()> function)
      : totalTime_(std::max(seconds, 0.0001)),
        owner_(std::move(owner)),
        function_(std::move(function)) {}

  double totalTime() const { return totalTime_; }
  void setTotalTime(double seconds) { totalTime_ = seconds; }
  bool isComplete() const { return complete_; }

  /// Counts on, and calls when the time has come.
  void advanceTime(double seconds);
  /// It will never be made, and lets go of its owner, who may hold it.
  void cancel();

 private:
  double totalTime_;
  double time_ = 0;
  Tie owner_;
  std::function<void()> function_;
  bool complete_ = false;
};
