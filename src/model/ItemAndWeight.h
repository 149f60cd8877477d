#pragma once

#include "platform/base/Record.h"

class ItemInfo;

/// How likely an item is among others. On the wire: [item, weight].
struct ItemAndWeight {
  int itemInfoId = 0;
  int weight = 0;
  LIST_FIELDS(itemInfoId, weight)

  Ref<ItemInfo> itemInfo() const;
};
