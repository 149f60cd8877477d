#pragma once

#include "model/itemInfo/equipment/ItemInfoFurniture.h"

/// The floor of a room.
class ItemInfoFloor : public ItemInfoFurniture {
 public:
  QString typeName() const override { return "floor"; }
};
