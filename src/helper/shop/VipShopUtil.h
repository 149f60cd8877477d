#pragma once

#include "async/Future.h"
#include "model/player/PerPlayer.h"
#include "model/shop/VipShop.h"

/// Keeps the list of the shop that sells for K-money, and buys from it. Nothing here costs real
/// money: that is spent through `VipShopHelper`.
class VipShopUtil {
 public:
  VipShopUtil() = delete;

  /// Fetched once in a run. A failure shows nothing, and the next call tries again.
  static Future<Ref<VipShop>> getVipShop();
  /// Null until a fetch has succeeded. It never asks the server.
  static Ref<VipShop> getVipShopSoon() { return *vipShop_; }

  /// Under the busy screen, and tells the player how it went. It doesn't look at his purse first.
  static Future<> buy(const Ref<VipShopItem>& item);

 private:
  static inline PerPlayerAndRun<Ref<VipShop>> vipShop_;
};
