#pragma once

#include "model/shop/PackShopItem.h"

/// An item or pack that is sold for K-money.
class VipShopItem : public PackShopItem {
 public:
  int flag = 0;  // above 0: it is only for players who have that `FlagId`
  bool purchasedKmoney = false;
  MORE_FIELDS(PackShopItem, flag, purchasedKmoney)

  /// It is on the player's shelves now, whether or not he may buy more of it.
  bool linedUp() const;
  bool buyable() const { return linedUp() && isBelowLimit(); }
  /// It holds nothing but materials.
  bool isSozaiPack() const;
};

/// A pack, and how many pieces of what the player lacks it would help with.
struct VipShopItemAndScore {
  Ref<VipShopItem> item;
  int score = 0;

  qint64 priority() const { return score * 1000LL + item->priority; }
};

/// The K-money shop. It asks the player's record and the clock each time, so one that is kept stays
/// right.
class VipShop : public Object {
 public:
  using Items = std::vector<Ref<VipShopItem>>;

  Items items;
  FIELDS(items)

  /// By priority.
  Items getLineUpItems() const;
  Items getBuyableItems() const;
  Items sozaiPackItems() const;

  /// The packs with something that the player lacks for the recipes of the season.
  std::vector<VipShopItemAndScore> scoredSozaiPackItems() const;
  /// One of those, drawn anew each time; null when there is none.
  Ref<VipShopItem> recommendedSozaiPackItem() const;
};
