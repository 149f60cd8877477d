/*
 * Counts a player's purchases of a pack by the item that stands for it, checks its sale period and
 * searches its contents.
 */
#include "model/shop/PackShopItem.h"

#include "model/player/UserData.h"
#include "zel/util/DateUtil.h"

int PackShopItem::boughtNum() const {
  return UserData::viewer()->countItem(itemInfoId);
}

bool PackShopItem::isDuring(const QDateTime& date) const {
  return DateUtil::isDuring(startDate, endDate, date);
}

// Gives the first match, or null.
Ref<Item> PackShopItem::find(int itemId) const {
  auto found = std::ranges::find(items, itemId, [](const auto& item) { return item->itemInfoId; });
  return found == items.end() ? nullptr : *found;
}
