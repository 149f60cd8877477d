/*
 * Looks up the item inside a gift by its id.
 */
#include "model/itemInfo/ItemInfoGift.h"

#include "model/ItemInfoManager.h"

Ref<ItemInfo> ItemInfoGift::giftItemInfo() const {
  return ItemInfoManager::current()->getItemInfo(giftItemId);
}
