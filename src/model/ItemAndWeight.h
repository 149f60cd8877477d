#pragma once

#include "model/WireList.h"

class ItemInfo;

/// How likely an item is among others. On the wire: [item, weight].
struct ItemAndWeight {
  int itemInfoId = 0;
  int weight = 0;
  FIELDS(itemInfoId, weight)

  bool readJson(const QJsonValue& json) { return readWireList(json, itemInfoId, weight); }

  Ref<ItemInfo> itemInfo() const;
};
