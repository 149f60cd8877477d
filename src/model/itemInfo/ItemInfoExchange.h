#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Something that is changed into money.
class ItemInfoExchange : public ItemInfo {
 public:
  int exchangeTolmi = 0;
  MORE_FIELDS(ItemInfo, exchangeTolmi)
};
