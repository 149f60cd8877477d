#pragma once

#include "task/levelup/LevelupTask.h"

/// Celebrates a new level of the atelier above its screen, and offers the list of what can be made
/// from now on. It is over when the player closes its window.
class AtelierLevelupTask : public LevelupTask {
 public:
  AtelierLevelupTask(Scene& scene, int level, int offsetX = 0);

 private:
  void run(const Value& input) override;
  void afterEffect() override;
  void showItems();

  int level_, offsetX_;
};
