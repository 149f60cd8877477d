#include "model/shop/Shop.h"

#include "model/Master.h"
#include "model/player/UserData.h"

Ref<ItemInfo> ShopItem::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

bool ShopItem::lock() const {
  return UserData::viewer()->level < unlockLevel;
}

bool Shop::soldOut() const {
  return std::all_of(items.begin(), items.end(),
                     [](const Ref<ShopItem>& item) { return item->soldOut(); });
}
