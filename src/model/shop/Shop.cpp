/*
 * Ties a shop entry to the master data and the viewing player's level, and brings a kept shop's
 * entries up to date in place.
 */
#include "model/shop/Shop.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "platform/base/CopyFields.h"

Ref<ItemInfo> ShopItem::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

bool ShopItem::lock() const {
  return UserData::viewer()->level < unlockLevel;
}

void Shop::catchUpWith(const Shop& now) {
  auto update = [](Ref<ShopItem>& entry, const Ref<ShopItem>& present) {
    if (entry && present && entry->itemInfoId == present->itemInfoId) {
      // Copied into the old object, so whoever holds the entry sees the new values.
      copyFields(*present, *entry);
    } else {
      entry = present;
    }
  };
  // A longer list gets null entries here, which `update` then replaces.
  items.resize(now.items.size());
  for (size_t i = 0; i < items.size(); ++i) update(items[i], now.items[i]);
  update(holdItem, now.holdItem);
  update(kmoneyItem, now.kmoneyItem);
}

bool Shop::soldOut() const {
  return std::all_of(items.begin(), items.end(),
                     [](const Ref<ShopItem>& item) { return item->soldOut(); });
}
