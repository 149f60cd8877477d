/*
 * Puts a cell with a gauge inside the item button and passes gauge updates through to it.
 */
#pragma once

#include "ui/item/ItemIconButton.h"
#include "ui/item/ItemIconWithGuage.h"

/// A cell with a gauge that can be tapped.
class ItemIconWithGuageButton : public ItemIconButton {
 public:
  explicit ItemIconWithGuageButton(const Ref<ItemInfo>& info, int size = 100,
                                   const ItemIconOptions& options = {}, double marginX = 10,
                                   double marginY = 10)
      : ItemIconButton(Ref<ItemIcon>(make<ItemIconWithGuage>(info, size, options)), marginX,
                       marginY) {}

  void refreshMeter(int cur, int max) { cell()->refreshMeter(cur, max); }
  void refreshMeterCurrent(int cur) { cell()->refreshMeterCurrent(cur); }
  void refreshBlank() { cell()->refreshMeterBlank(); }

 private:
  // The cast holds because the constructor supplies this kind of cell, and `replaceItem` changes
  // the item inside it, not the cell itself.
  Ref<ItemIconWithGuage> cell() const { return icon().as<ItemIconWithGuage>(); }
};
