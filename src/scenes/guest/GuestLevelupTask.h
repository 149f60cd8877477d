#pragma once

#include "model/guest/Guest.h"
#include "task/levelup/LevelupTask.h"

/// Announces a new rank of friendship over everything, for 1.8 seconds.
class GuestLevelupTask : public LevelupTask {
 public:
  GuestLevelupTask(Scene& scene, Ref<Guest> guest, int level, double offsetX = 0);

 protected:
  void run(const Value& input) override;

 private:
  Ref<Guest> guest_;
  int level_;
  double offsetX_;
};
