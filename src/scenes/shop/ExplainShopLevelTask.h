#pragma once

#include "async/Futures.h"
#include "task/FutureTask.h"

class ShopScene;

/// The jellyfish explains the shop's level, once on a device, after an early purchase.
class ExplainShopLevelTask : public FutureTask {
 public:
  static bool isDue();

  explicit ExplainShopLevelTask(ShopScene& scene) : scene_(scene) {}

  Future<> onErrorByExecutor(const Error&) override { return Futures::success(); }

 private:
  void run(const Value& input) override;

  ShopScene& scene_;
};
