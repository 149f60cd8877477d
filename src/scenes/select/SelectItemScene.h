#pragma once

#include "scenes/common/PlainPage.h"

/// The player chooses clothes, a wall, a floor, furniture or a CD. Pops two values: the
/// `ItemInfoEquipment` or null, and whether a table is to stand in the place for objects, or an
/// object in that for tables.
class SelectItemScene : public PlainPage {
 public:
  // To come.
  explicit SelectItemScene(bool /*disableClothes*/ = false) : PlainPage("アイテム") {}
};
