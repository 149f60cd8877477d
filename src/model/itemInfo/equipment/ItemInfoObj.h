#pragma once

#include "model/itemInfo/equipment/ItemInfoFurniture.h"

/// The large object that stands in a room.
class ItemInfoObj : public ItemInfoFurniture {
 public:
  QString typeName() const override { return "obj"; }
};
