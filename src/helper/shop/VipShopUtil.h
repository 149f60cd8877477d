#pragma once

/// The shop that sells for K-money.
class VipShopUtil {
 public:
  VipShopUtil() = delete;

  /// Loads what it has today, so that it opens quickly. It isn't open yet.
  static void getVipShop() {}
};
