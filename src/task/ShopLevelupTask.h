#pragma once

#include "task/FutureTask.h"

class Container;
class Darkenable;
class Scene;

/// Celebrates a new level of the shop above all screens, and offers a look at what is now on sale.
/// It ends with its close button. A scene that is `Darkenable` is dark meanwhile.
class ShopLevelupTask : public FutureTask {
 public:
  ShopLevelupTask(Scene& scene, int level, double offsetX = 0);
  ~ShopLevelupTask() override;

  Future<> onErrorByExecutor(const Error& error) override;
  void dropCallbacks() override;

 private:
  void run(const Value& input) override;
  void showWindow();
  void showItems();
  void close();
  Darkenable* darkenable() const;

  Scene& scene_;
  int level_;
  double offsetX_;
  Ref<Container> layer_;  // effect and window
};
