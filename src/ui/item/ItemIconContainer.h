#pragma once

#include "ui/item/ItemIcon.h"

struct ItemIconLayout {
  bool showNum = true;
  int iconSize = 50, gapWidth = 6;
  int iconFontSize = 28;
  bool changeColorHasNum = true;  // what the player has enough of stands on pale blue
  int iconNumPerLine = 10, gapHeight = 12;
};

/// Small cells in rows, for the materials that something takes.
class ItemIconContainer : public MSprite {
 public:
  explicit ItemIconContainer(std::vector<Ref<Item>> items, const ItemIconLayout& layout = {})
      : items_(std::move(items)), layout_(layout) {}

  void dispose() override;

 protected:
  void setUp() override;

 private:
  std::vector<Ref<Item>> items_;
  ItemIconLayout layout_;
};
