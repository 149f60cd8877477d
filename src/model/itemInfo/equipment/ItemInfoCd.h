#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"

/// A CD: the music of a room.
class ItemInfoCd : public ItemInfoEquipment {
 public:
  QString mp3;  // a name, or a sound of the package, "app:/…"
  MORE_FIELDS(ItemInfoEquipment, mp3)

  QString mp3Url() const;
  QString iconName() const;
  QString typeName() const override { return "cd"; }
  QString getFileNameWithoutExtension() const override { return mp3; }
};
