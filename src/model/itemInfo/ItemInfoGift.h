#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Something that can only be given away; whoever gets it has the item inside.
class ItemInfoGift : public ItemInfo {
 public:
  int giftItemId = 0;
  MORE_FIELDS(ItemInfo, giftItemId)

  /// Null when the catalogue lacks the item.
  Ref<ItemInfo> giftItemInfo() const;
};
