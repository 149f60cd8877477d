/*
 * Fills a two-column grid from left to right, each cell an icon with a name. Items given at
 * construction and later calls of add() share one counter, so they continue the same grid.
 */
#include "ui/reward/CertBonusItemsDisplay.h"

#include "ui/item/ItemIcon.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void CertBonusItemsDisplay::setUp() {
  MSprite::setUp();
  for (const Ref<Item>& item : items_) add(item->itemInfo(), item->displayName());
}

void CertBonusItemsDisplay::add(const Ref<ItemInfo>& info, const QString& name) {
  // The fourth entry has count_ 3 and lands at (550, 65).
  int x = 150 + 400 * (count_ % 2), y = 65 * (count_ / 2);
  ++count_;
  $(make<ItemIcon>(info, 50)).pos(x, y).addTo(this);
  // Long names end before the next column, and before the screen does.
  FTETextFieldBuilder::build(name)
      .width(336)
      .autoSize()
      .color(0xFFFFFF)
      .pos(x + 58, y + 7)
      .addTo(this);
}
