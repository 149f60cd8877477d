#pragma once

#include "model/itemInfo/equipment/ItemInfoDeco.h"

/// A decoration that hangs on the wall.
class ItemInfoOverWall : public ItemInfoDeco {
 public:
  QString typeName() const override { return "overwall"; }
};
