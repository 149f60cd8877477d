#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"

/// Floor, wall, table and the large object: what every room has one of.
class ItemInfoFurniture : public ItemInfoEquipment {
 public:
  QString swfName;  // or a clip of the package, "app:/…"
  int offsetX = 0, offsetY = 0;
  bool immovable = false;  // the room's editor leaves it where it is
  MORE_FIELDS(ItemInfoEquipment, swfName, offsetX, offsetY, immovable)

  /// A piece of no kind, as artists try them out, counts as a large object.
  QString typeName() const override { return "obj"; }
  QString swfPath() const override { return clipOrPackagedPath(typeName(), swfName); }
  QString getFileNameWithoutExtension() const override { return swfName; }
};
