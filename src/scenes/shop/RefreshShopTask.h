#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

class ShopScene;

/// Fills the shelves of a shop that is sold out. It never fails: the player is told, and the empty
/// shelves stay.
class RefreshShopTask : public FutureTask {
 public:
  explicit RefreshShopTask(ShopScene& scene) : scene_(scene) {}

  Future<> onErrorByExecutor(const Error&) override { return Futures::success(); }

 private:
  void run(const Value& input) override;

  ShopScene& scene_;
};
