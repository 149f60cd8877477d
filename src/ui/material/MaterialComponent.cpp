/*
 * A button whose face is a grid of item icons for needed materials. `setUp` makes all the cells,
 * empty and hidden, and `refreshIcons` then fills as many as there are items, so it has an effect
 * only after `setUp`. The number of cells never changes afterwards.
 */
#include "ui/material/MaterialComponent.h"

#include "model/player/UserData.h"
#include "platform/display/Shape.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/item/ItemIcon.h"

namespace {

constexpr double MaterialStepX = 72, MaterialStepY = 64;

// The touch area is the grid with a margin of 12 at the sides and 30 above and below. 5 cells at 3
// per row make 3 columns and 2 rows, so 144 by 64 plus one icon each way before the margin. No
// cells count as one. Rows of 4 have a fixed area, whatever the number of cells.
QRectF materialHitRect(int numPerRow, int cellNum) {
  if (numPerRow == 4) return {-12, -30, 308, 170};
  int columns = std::clamp(cellNum, 1, numPerRow),
      rows = (std::max(cellNum, 1) - 1) / numPerRow + 1;
  return QRectF(0, 0, MaterialStepX * (columns - 1) + MaterialComponent::ICON_SIZE,
                MaterialStepY * (rows - 1) + MaterialComponent::ICON_SIZE)
      .adjusted(-12, -30, 12, 30);
}

}  // namespace

MaterialComponent::MaterialComponent(int numPerRow, int cellNum)
    : TouchButton(nullptr, nullptr, 0, 0), numPerRow_(numPerRow), cellNum_(cellNum) {}

MaterialComponent::~MaterialComponent() = default;

void MaterialComponent::setUp() {
  auto grid = make<Container>();
  QRectF hit = materialHitRect(numPerRow_, cellNum_);
  grid->addChild(make<Shape>())->fill(0, 0).rect(hit.x(), hit.y(), hit.width(), hit.height());
  for (int i = 0; i < cellNum_; ++i) {
    // Cell 4 at 3 per row is in row 1, column 1, and so at 72, 64.
    auto [row, column] = std::div(i, numPerRow_);
    Ref<ItemIcon> cell = grid->addChild(make<ItemIcon>(Ref<ItemInfo>(), ICON_SIZE));
    $(cell).pos(MaterialStepX * column, MaterialStepY * row).visible(false);
    cell->setFontSize(28);
    cells_.push_back(cell);
  }
  // The base was constructed without sprites, so the grid is handed over before its `setUp` runs.
  setSpriteNormal(grid);
  TouchButton::setUp();
}

void MaterialComponent::refreshIcons(const std::vector<Ref<Item>>& items,
                                     const Ref<LoaderWrapperPool>& pool) {
  // All pictures go back to the pool first: one that only moves isn't loaded twice.
  for (const Ref<ItemIcon>& cell : cells_) cell->replaceItem(nullptr);
  // Cells without an item are hidden, and items beyond the last cell are not shown.
  for (size_t i = 0; i < cells_.size(); ++i) {
    cells_[i]->setVisible(i < items.size());
    if (i >= items.size()) continue;
    const Item& needed = *items[i];
    Ref<ItemInfo> info = needed.itemInfo();
    // Compares the player's stock with the need: 3 of 5 is not enough, 5 of 5 is. The result only
    // changes the background, and `noChangeBg` turns that off.
    bool isEnough = UserData::viewer()->getOrCreateItem(needed.itemInfoId)->num >= needed.num;
    cells_[i]->replaceItem(info, {.equipped = isEnough && !noChangeBg,
                                  .wrapper = pool && info ? pool->iconOf(*info) : nullptr});
    if (showNum) cells_[i]->setNum(needed.num);
  }
}

void MaterialComponent::dispose() {
  for (const Ref<ItemIcon>& cell : cells_) cell->dispose();
  TouchButton::dispose();
}
