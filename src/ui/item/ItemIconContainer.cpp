/*
 * Lays out one cell per item, row by row, on a pale blue ground where the player holds at least
 * the number asked for.
 */
#include "ui/item/ItemIconContainer.h"

#include "helper/item/ItemInfoUtil.h"

void ItemIconContainer::setUp() {
  MSprite::setUp();
  for (int index = 0; const Ref<Item>& item : items_) {
    Ref<ItemInfo> info = item->itemInfo();
    bool hasEnough =
        layout_.changeColorHasNum && info && ItemInfoUtil::getHaveItemNum(*info) >= item->num;
    auto cell = make<ItemIcon>(info, layout_.iconSize, ItemIconOptions{.equipped = hasEnough});
    auto [row, column] = std::div(index++, layout_.iconNumPerLine);
    // With the default layout, index 12 falls in row 1, column 2, and so stands at x = 56 * 2 =
    // 112 and y = 62 * 1 = 62.
    cell->setPosition((layout_.iconSize + layout_.gapWidth) * column,
                      (layout_.iconSize + layout_.gapHeight) * row);
    if (layout_.iconFontSize != -1) cell->setFontSize(layout_.iconFontSize);
    if (layout_.showNum) cell->setNum(item->num);
    addChild(cell);
  }
}

void ItemIconContainer::dispose() {
  for (const Ref<Node>& cell : children()) cell->dispose();
  MSprite::dispose();
}
