#pragma once

#include "model/shop/Shop.h"

/// An entry that holds several things, and that one player may buy only so often. Its `itemInfoId`
/// isn't among them: that item counts how often he has bought it.
class PackShopItem : public ShopItem {
 public:
  std::vector<Ref<Item>> items;
  int priority = 0;    // higher ones are shown first
  int buyableNum = 0;  // 0 for as often as he likes
  MORE_FIELDS(ShopItem, items, priority, buyableNum)

  int boughtNum() const;
  bool contains(int itemId) const { return static_cast<bool>(find(itemId)); }
  /// A bound that the sale lacks is open.
  bool isDuring(const QDateTime& date) const;

 protected:
  bool isBelowLimit() const { return buyableNum == 0 || boughtNum() < buyableNum; }
  Ref<Item> find(int itemId) const;
};
