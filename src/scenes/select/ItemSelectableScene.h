#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "zel/core/Scene.h"

/// A screen on which the player chooses among items.
// To come: all but what is chosen.
class ItemSelectableScene : public Scene {
 public:
  // Null while nothing is chosen.
  Ref<ItemInfo> selectedInfo() const { return selectedItem_ ? selectedItem_->itemInfo() : nullptr; }
  Ref<Item> selectedItem() const { return selectedItem_; }

 protected:
  Ref<Item> selectedItem_;
};
