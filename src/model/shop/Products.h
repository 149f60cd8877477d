#pragma once

#include "model/shop/PackShopItem.h"

/// What the app store sells for real money: K-money, days without ads, or a pack. Its `priceKmoney`
/// is the price in yen.
class PurchaseShopItem : public PackShopItem {
 public:
  int priceReal = 0;         // what it is worth in yen
  int popupInterval = 0;     // hours from the last popup of any pack until this one's
  int popupImpressions = 0;  // how often it may pop up
  MORE_FIELDS(PackShopItem, priceReal, popupInterval, popupImpressions)

  /// Whatever the date.
  bool buyable() const { return isBelowLimit(); }
  /// It is on sale for 60 days at most.
  bool isLimited() const;
  int offAdDay() const;
  /// K-money alone, or with days without ads after it.
  bool isKmoney() const;
  bool isPack() const { return !isKmoney(); }

  bool isOverPopupInterval() const;
  bool isWithinPopupImpressions() const;
  /// Always, for developers.
  bool isAvaiablePopup() const;
};

/// All that is sold for real money, and what it takes to prove a payment.
class Products : public Object {
 public:
  int iosVerifyVersion = 0;
  QString pkey;  // the game's public key at the Android store
  std::vector<Ref<PurchaseShopItem>> items;
  FIELDS(iosVerifyVersion, pkey, items)

  /// Null when there is none.
  Ref<PurchaseShopItem> getShopItemByProductId(const QString& productId) const;
  std::vector<QString> productIds() const;
};
