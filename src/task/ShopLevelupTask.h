#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

class Scene;

/// Celebrates a new level of the shop.
// To come, with `LevelupEffect::createShop`.
class ShopLevelupTask : public FutureTask {
 public:
  ShopLevelupTask(Scene& /*scene*/, int /*level*/, double /*offsetX*/) {}

 private:
  void run(const Value&) override { follow(Futures::success()); }
};
