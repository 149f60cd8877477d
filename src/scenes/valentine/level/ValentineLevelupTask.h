#pragma once

#include "task/levelup/LevelupTask.h"

/// The fanfare for one new valentine level.
class ValentineLevelupTask : public LevelupTask {
 public:
  explicit ValentineLevelupTask(Scene& scene, double offsetX = 0)
      : LevelupTask(scene, "バレンタインレベルがアップしました"), offsetX_(offsetX) {}

 protected:
  void run(const Value& input) override;

 private:
  double offsetX_;
};
