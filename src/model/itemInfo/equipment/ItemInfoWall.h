#pragma once

#include "model/itemInfo/equipment/ItemInfoFurniture.h"

/// The wall of a room.
class ItemInfoWall : public ItemInfoFurniture {
 public:
  QString typeName() const override { return "wall"; }
};
