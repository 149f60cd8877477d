#pragma once

#include "model/itemInfo/equipment/ItemInfoFurniture.h"

/// The table of a room.
class ItemInfoTable : public ItemInfoFurniture {
 public:
  QString typeName() const override { return "table"; }
};
