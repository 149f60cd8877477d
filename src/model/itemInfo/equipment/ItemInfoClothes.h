#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"

/// The creature's clothes.
class ItemInfoClothes : public ItemInfoEquipment {
 public:
  QString swfName;  // or a clip of the package, "app:/…"
  MORE_FIELDS(ItemInfoEquipment, swfName)

  QString swfPath() const override { return clipOrPackagedPath("chara", swfName); }
  QString typeName() const override { return "clothes"; }
  QString getFileNameWithoutExtension() const override { return swfName; }
};
