#pragma once

#include "model/itemInfo/ItemInfo.h"

/// A case in which a material is shown in the room.
class ItemInfoCase : public ItemInfo {
 public:
  static constexpr int ID_DEFAULT = 50001;

  QString swfName;
  int offsetX = 0, offsetY = 0;
  int iconSize = 0;            // of the material inside, in percent
  int selectSceneOffsetX = 0;  // where cases are picked
  MORE_FIELDS(ItemInfo, swfName, offsetX, offsetY, iconSize, selectSceneOffsetX)

  /// The case that everybody has; null when the catalogue lacks it.
  static Ref<ItemInfoCase> DEFAULT_CASE();

  QString swfPath() const { return clipPath(typeName(), swfName); }
  QString typeName() const { return "case"; }
  bool isLocked() const;
};
