#pragma once

#include "model/shop/VipShop.h"

/// The shop that sells for K-money.
class VipShopUtil {
 public:
  VipShopUtil() = delete;

  /// Loads what it has today, so that it opens quickly. It isn't open yet.
  static void getVipShop() {}
  /// What was loaded last, or null. It never asks the server.
  static Ref<VipShop> getVipShopSoon() { return nullptr; }  // To come.
};
