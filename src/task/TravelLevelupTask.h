#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

class Scene;

/// Celebrates a new level of outings.
// To come.
class TravelLevelupTask : public FutureTask {
 public:
  TravelLevelupTask(Scene& /*scene*/, int /*level*/, double /*offsetX*/) {}

 private:
  void run(const Value&) override { follow(Futures::success()); }
};
