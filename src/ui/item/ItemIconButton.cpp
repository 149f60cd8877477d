/*
 * Joins an item cell to a touch button and keeps the button's `data` in step with the entry that
 * the cell shows. Replacing the item sets both together. Selling out and locking first change the
 * cell's look, then share one shutdown that clears the data and stops touches.
 */
#include "ui/item/ItemIconButton.h"

#include "model/itemInfo/ItemInfoInternal.h"

// The base is initialised before the member, so it gets its own reference to `icon` before the
// move empties the parameter; from there on only `icon_` can be used.
ItemIconButton::ItemIconButton(Ref<ItemIcon> icon, double marginX, double marginY)
    : TouchButton(icon, nullptr, marginX, marginY), icon_(std::move(icon)) {
  data = icon_->itemInfo();
}

ItemIconButton::ItemIconButton(const Ref<ItemInfo>& info, int size, const ItemIconOptions& options,
                               double marginX, double marginY)
    : ItemIconButton(make<ItemIcon>(info, size,
                                    ItemIconOptions{.equipped = options.equipped,
                                                    .wrapper = options.wrapper,
                                                    .hatena = options.hatena}),
                     marginX, marginY) {}

Ref<ItemIconButton> ItemIconButton::create(const Ref<Item>& item, int size,
                                           const ItemIconOptions& options, double marginX,
                                           double marginY) {
  Ref<ItemInfo> info = item ? item->itemInfo() : nullptr;
  auto button = make<ItemIconButton>(info, size, options, marginX, marginY);
  if (!info) return button;
  ItemIcon& cell = *button->icon();
  // Compared ahead of the type test, so this item gets its days even if the next branch would
  // match it too.
  if (info->id == ItemInfoInternal::ID_HIDE_AD) {
    cell.attachDayNum(item->num);
  } else if (info.as<ItemInfoInternal>()) {
    // A stamp's count says which stamp it is.
    if (item->num > 0 && info->id != ItemInfoInternal::ID_STAMP) cell.attachInternalNum(item->num);
  } else if (!options.noNum) {
    cell.changeTextColor(0xFFFFFF);
    cell.setNum(item->num, true);
  }
  return button;
}

QRectF ItemIconButton::getTouchAreaRect() const {
  double x = paddingWidth(), y = paddingHeight();
  // With either padding at zero the base class decides the area.
  if (x == 0 || y == 0) return TouchButton::getTouchAreaRect();
  // Marks that stick out of the cell would take touches from its neighbours.
  return stageMatrix().map(QRectF(0, 0, icon_->size(), icon_->getHeight()).adjusted(-x, -y, x, y));
}

void ItemIconButton::replaceItem(const Ref<ItemInfo>& info, Value newItemData,
                                 const ItemIconOptions& options) {
  icon_->replaceItem(info, options);
  data = info;
  itemData = std::move(newItemData);
}

void ItemIconButton::soldOut() {
  icon_->soldOut();
  close();
}

void ItemIconButton::lock(int level) {
  icon_->lock(level);
  close();
}

void ItemIconButton::close() {
  // Without `data`, `itemInfo()` answers null, which is how owners can tell a closed cell.
  data = itemData = nullptr;
  setEnabledNoRefresh(false);
  removeTouchArea();
}

void ItemIconButton::dispose() {
  icon_->dispose();
  TouchButton::dispose();
}
