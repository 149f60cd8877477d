#pragma once

#include "model/Item.h"

/// One thing on sale in any of the game's shops.
class ShopItem : public Object {
 public:
  static constexpr int HOLD_ITEM_INDEX = -1;

  int index = 0;
  int itemInfoId = 0;
  int num = 0;          // 0 once it is sold
  int unlockLevel = 0;  // from which level the player may buy it
  int priceTolmi = 0, priceKmoney = 0, priceMedal = 0;
  std::vector<Ref<Item>> priceRareItems;
  QString productId, productName, category, explain;
  QDateTime startDate, endDate;
  Value nativeProduct;  // the store's own record of it
  FIELDS(index, itemInfoId, num, unlockLevel, priceTolmi, priceKmoney, priceMedal, priceRareItems,
         productId, productName, category, explain, startDate, endDate)

  Ref<ItemInfo> itemInfo() const;
  bool lock() const;
  bool soldOut() const { return num == 0; }
  bool holdItem() const { return index == HOLD_ITEM_INDEX; }
};

/// What the town's shop has for the player today.
class Shop : public Object {
 public:
  std::vector<Ref<ShopItem>> items;
  Ref<ShopItem> holdItem;  // put aside for him
  QDateTime refreshDate;
  Ref<ShopItem> kmoneyItem;  // a special one, sold for K-money
  QDateTime nextKmoneyItemRefreshDate;
  FIELDS(items, holdItem, refreshDate, kmoneyItem, nextKmoneyItemRefreshDate)

  /// Becomes as the server has it now. Screens hold the entries too, so these stay the same. A
  /// thing that has made way for another keeps its own, and the server refuses to sell it.
  void catchUpWith(const Shop& now);
  /// Nothing is left of today's items.
  bool soldOut() const;
};
