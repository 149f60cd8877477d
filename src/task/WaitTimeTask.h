#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

/// A pause between two steps, in seconds of the wall clock.
class WaitTimeTask : public FutureTask {
 public:
  explicit WaitTimeTask(double time) : time_(time) {}

 protected:
  void run(const Value&) override { follow(Futures::delayed(time_)); }

 private:
  double time_;
};
