#pragma once

#include "model/itemInfo/equipment/ItemInfoDeco.h"

/// A decoration that lies on the floor.
class ItemInfoOverFloor : public ItemInfoDeco {
 public:
  QString typeName() const override { return "overfloor"; }
};
