/*
 * Adds an icon name to the common catalogue entry, and gives four item ids names as constants.
 */
#pragma once

#include "model/itemInfo/ItemInfo.h"

/// A precious stone.
class ItemInfoRare : public ItemInfo {
 public:
  static constexpr int ID_AQUAMARINE = 25000;
  static constexpr int ID_AMETHYST = 25001;
  static constexpr int ID_TURQUOISE = 25002;
  static constexpr int ID_PEARL = 25003;

  QString icon;
  MORE_FIELDS(ItemInfo, icon)
};
