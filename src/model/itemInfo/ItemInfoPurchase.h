#pragma once

#include "model/itemInfo/ItemInfo.h"

/// A product of the app store, counted as an item: who has three has bought it three times.
class ItemInfoPurchase : public ItemInfo {
 public:
  static constexpr int ID_OFFSET = 31000;

  int index = 0;  // of the product
  MORE_FIELDS(ItemInfo, index)

  static bool isPurchaseProduct(int id) { return id >= ID_OFFSET && id < ID_OFFSET + 2000; }
};
