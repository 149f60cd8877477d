#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

class Scene;

/// Celebrates a new level of the atelier.
// To come, with `LevelupEffect::createAtelier`.
class AtelierLevelupTask : public FutureTask {
 public:
  AtelierLevelupTask(Scene& /*scene*/, int /*level*/) {}

 private:
  void run(const Value&) override { follow(Futures::success()); }
};
