#pragma once

#include "model/shop/Products.h"
#include "zel/display/TouchButton.h"

/// The buttons of the store's products, each called by its product's id. A touch opens the
/// product's popup; plain K-money is bought at once. They show the moment at which they were made.
class ProductButtons {
 public:
  ProductButtons() = delete;

  static Ref<TouchButton> kmoney(const Ref<PurchaseShopItem>& product);
  static Ref<TouchButton> slimKmoney(const Ref<PurchaseShopItem>& product);
  static Ref<TouchButton> pack(const Ref<PurchaseShopItem>& product);
};
