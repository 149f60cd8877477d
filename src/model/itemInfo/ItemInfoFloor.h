#pragma once

#include "model/itemInfo/ItemInfoFurniture.h"

/// The floor of a room.
class ItemInfoFloor : public ItemInfoFurniture {
 public:
  QString typeName() const override { return "floor"; }
};
