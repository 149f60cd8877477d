#pragma once

#include "model/itemInfo/equipment/ItemInfoDeco.h"

/// A small thing that stands in the room.
class ItemInfoSmallObj : public ItemInfoDeco {
 public:
  bool overfloor = false;  // it lies flat on the floor
  MORE_FIELDS(ItemInfoDeco, overfloor)

  QString typeName() const override { return "smallobj"; }
};
