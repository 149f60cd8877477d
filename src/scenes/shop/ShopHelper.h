#pragma once

#include <QString>

class Shop;

/// The rules of the town's shop.
class ShopHelper {
 public:
  ShopHelper() = delete;

  /// The shop has had new things since the player was last there.
  static bool isRefreshNewDay() { return false; }  // To come.
  /// What it has today, as one line.
  static QString createItemNames(const Shop& shop);
};
