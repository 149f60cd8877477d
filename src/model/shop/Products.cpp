/*
 * Sorts the products sold for money by what they contain and decides whether one may pop up now,
 * from the client's stored popup date and counts.
 */
#include "model/shop/Products.h"

#include "model/DebugConfig.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientStatus.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

bool PurchaseShopItem::isLimited() const {
  constexpr int MostDays = 60;
  return startDate.isValid() && endDate.isValid() &&
         endDate <= DateUtil::addDay(startDate, MostDays);
}

// The item's count is the number of days; without it there are 0.
int PurchaseShopItem::offAdDay() const {
  Ref<Item> days = find(ItemInfoInternal::ID_HIDE_AD);
  return days ? days->num : 0;
}

// The order matters: the money must come first, alone or followed by the ad-free days.
bool PurchaseShopItem::isKmoney() const {
  if (items.empty() || items[0]->itemInfoId != ItemInfoInternal::ID_PURCHASED_KMONEY) return false;
  return items.size() == 1 ||
         (items.size() == 2 && items[1]->itemInfoId == ItemInfoInternal::ID_HIDE_AD);
}

// The interval is in hours, and before the first popup there is nothing to wait for.
bool PurchaseShopItem::isOverPopupInterval() const {
  const QDateTime& last = ClientStatus::instance().lastShowPopupDate;
  return !last.isValid() || GameClock::now() >= last.addSecs(popupInterval * 3600LL);
}

// With 3 allowed, a count of 2 passes and 3 doesn't.
bool PurchaseShopItem::isWithinPopupImpressions() const {
  return popupImpressions > ClientStatus::instance().getPopupCount(index);
}

bool PurchaseShopItem::isAvaiablePopup() const {
  return DebugConfig::forcePackPopup || (isOverPopupInterval() && isWithinPopupImpressions());
}

Ref<PurchaseShopItem> Products::getShopItemByProductId(const QString& productId) const {
  auto found = std::ranges::find(items, productId, [](const auto& one) { return one->productId; });
  return found == items.end() ? nullptr : *found;
}

// Entries without a product id are left out.
std::vector<QString> Products::productIds() const {
  std::vector<QString> ids;
  for (const auto& item : items) {
    if (!item->productId.isEmpty()) ids.push_back(item->productId);
  }
  return ids;
}
