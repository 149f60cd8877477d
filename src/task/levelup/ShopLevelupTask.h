#pragma once

#include "task/levelup/LevelupTask.h"

class Darkenable;

/// Celebrates a new level of the shop above all screens, and offers a look at what is now on sale.
/// It ends with its close button. A scene that is `Darkenable` is dark meanwhile.
class ShopLevelupTask : public LevelupTask {
 public:
  ShopLevelupTask(Scene& scene, int level, double offsetX = 0);

 private:
  void run(const Value& input) override;
  void afterEffect() override;
  void showItems();
  Darkenable* darkenable() const;

  int level_;
  double offsetX_;
};
