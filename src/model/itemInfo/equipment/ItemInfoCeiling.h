#pragma once

#include "model/itemInfo/equipment/ItemInfoDeco.h"

/// A decoration under the ceiling.
class ItemInfoCeiling : public ItemInfoDeco {
 public:
  QString typeName() const override { return "ceiling"; }
};
