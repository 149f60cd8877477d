/*
 * Lists the decorations that stand in the edited room and lets the player put them away. The room
 * container supplies the items, whose counts are then overwritten with what he has at hand. A
 * removal goes to the container first, then blanks the item's cells and drops it from the grid's
 * data, and `close` hands on whether one took place.
 */
#include "scenes/deco/lists/SelectLayoutedDecoItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"
#include "scenes/room/deco/MaterialDecoItemHolder.h"
#include "ui/toast/Toast.h"
#include "zel/core/Director.h"

void SelectLayoutedDecoItemScene::initialize() {
  // Before the grid fills its cells: removals may have left it with fewer pages.
  sigChangePage.add(this, [this] { recountPages(); });
  SelectDecoItemScene::initialize();
  view_->btnChange->removeFromParent();
  view_->tabSearch->setVisible(false);
  view_->btnRemove->sigTouch.add(this, &SelectLayoutedDecoItemScene::onRemove);
}

std::vector<Ref<Item>> SelectLayoutedDecoItemScene::getItems(const ClassInfo& kind) const {
  std::vector<Ref<Item>> items = roomContainer_->getAllItems(kind);
  for (const Ref<Item>& item : items) {
    // The holder's count wins where it knows the item; otherwise the number comes from
    // `ItemInfoUtil`.
    Ref<Item> placeable = MaterialDecoItemHolder::get(item->itemInfoId);
    item->num = placeable ? placeable->num : ItemInfoUtil::getHaveItemNum(*item->itemInfo());
  }
  return items;
}

void SelectLayoutedDecoItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  SelectDecoItemScene::refreshInfoView(info, data);
  // Undoes the disabling in `onRemove` when something is selected next. Without a selection the
  // info is null and the button is hidden.
  view_->btnRemove->setEnabled(true);
  view_->btnRemove->setVisible(bool(info));
}

void SelectLayoutedDecoItemScene::onRemove() {
  Ref<ItemInfo> info = selectedInfo();
  roomContainer_->removeDecoItemById(info->id);
  removed_ = true;

  // The others stay in their cells, under his finger, until he turns the page.
  for (const Ref<ItemIconButton>& cell : buttons()) {
    if (cell->itemInfo() == info) cell->replaceItem(nullptr);
  }
  ValueList rest = datas();
  // All entries with this id go, since the container was told to remove by id too.
  std::erase_if(rest, [&](const Value& it) { return it.toObject<Item>()->itemInfoId == info->id; });
  setDatas(std::move(rest), /*withSort=*/false);

  placedNum_ = getPlacedNum(*info);
  view_->tfPlacedNum->setText(QString::number(placedNum_));
  refreshHeader(getDecoClassByItemInfo(*info));
  // The removed item is still the selected one, so a second touch would remove the same id again.
  view_->btnRemove->setEnabled(false);
  Toast::show(info->name + "を部屋から片付けました", 1);
}

void SelectLayoutedDecoItemScene::close() {
  Director::popScene(1, removed_);
}
