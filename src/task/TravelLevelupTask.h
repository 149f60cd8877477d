#pragma once

#include "task/FutureTask.h"

class Scene;

/// Celebrates a new level of outings above all screens, and ends by itself.
class TravelLevelupTask : public FutureTask {
 public:
  TravelLevelupTask(Scene& scene, int level, double offsetX = 0);
  ~TravelLevelupTask() override;

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 protected:
  void run(const Value& input) override;

 private:
  Scene& scene_;
  int level_;
  double offsetX_;
  Ref<Node> effect_;
};
