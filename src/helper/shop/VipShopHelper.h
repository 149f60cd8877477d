#pragma once

#include "async/Future.h"
#include "model/shop/Products.h"

class ChangeValues;

/// Buying K-money and packs for real money, at the phone's store. What K-money buys is sold by
/// `VipShopUtil`.
class VipShopHelper {
 public:
  VipShopHelper() = delete;

  static constexpr int INDEX_BEGINNER_PACK1 = 14, INDEX_BEGINNER_PACK2 = 15;

  /// Those that the player may buy now, by priority.
  static std::vector<Ref<PurchaseShopItem>> getBuyablePack(const Products& products);
  static bool includeBuyablePack(const Products& products) {
    return !getBuyablePack(products).empty();
  }

  /// Tells the player how it went, and after a failure asks the store whether he has paid all the
  /// same. For a product that he may buy no more it completes too, but with null.
  static Future<Ref<ChangeValues>> purchaseNativeItem(const Ref<PurchaseShopItem>& item);

  static bool isCancel(const Error& error);
  static bool isDeffered(const Error& error);
};
