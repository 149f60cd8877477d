#pragma once

#include "task/levelup/LevelupTask.h"

/// Celebrates a new level of outings above all screens, and ends by itself.
class TravelLevelupTask : public LevelupTask {
 public:
  TravelLevelupTask(Scene& scene, int level, double offsetX = 0);

 protected:
  void run(const Value& input) override;

 private:
  int level_;
  double offsetX_;
};
