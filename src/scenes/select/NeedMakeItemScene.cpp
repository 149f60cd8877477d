/*
 * Shows how many of each item the player has made against how many are asked for, both in the
 * cells and in the panel. The number asked for is the `makeNum` of the list's element, and the
 * number made comes from `ItemInfoUtil::getMakeNum`.
 */
#include "scenes/select/NeedMakeItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "ui/parts/PaleButton.h"

class NeedMakeItemSceneView : public GridViewOf<NeedMakeItemSceneView, TitledListParts> {
 public:
  static constexpr auto File = "select/need_make_item.svg";

  Part<Text> tfMakeNum{this, "info.tfMakeNum"};
  Part<Text> tfNeedMakeNum{this, "info.tfNeedMakeNum"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
};

NeedMakeItemScene::NeedMakeItemScene(const std::vector<Ref<Item>>& items, QString title)
    : TitledItemListScene(toDatas(ItemInfoUtil::convertItemToCheckableItems(items)),
                          std::move(title)) {
  // Without this, an item of count 0 would show as a question mark.
  allowNumZero = true;
}

NeedMakeItemScene::~NeedMakeItemScene() = default;

void NeedMakeItemScene::initialize() {
  view_ = initializeGrid(make<NeedMakeItemSceneView>());
  initializeList(*view_);
  view_->btnHowToGet->sigTouch.add(this, [this] { onHowToGet(); });
  refreshInfoView(nullptr, {});
}

Ref<ItemIconButton> NeedMakeItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  // The base doesn't call this hook when it creates a cell, so the first page would stand without
  // its numbers.
  onRefreshItemIconButton(*cell, cell->itemInfo(), cell->itemData);
  return cell;
}

void NeedMakeItemScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                                                const Value& data) {
  // A cell without an item may have no element either, and `makeNum` couldn't be read. Otherwise 2
  // made of 5 gives "2/5".
  if (!info) return;
  cell.icon()->setText(
      QString("%1/%2").arg(ItemInfoUtil::getMakeNum(*info)).arg(data.toObject<Item>()->makeNum),
      0xFFFFFF);
}

bool NeedMakeItemScene::isChangeColor(const Value& data) const {
  Ref<Item> needed = data.toObject<Item>();
  // Reaching the number is enough: with 5 asked for, 5 and 6 change the colour and 4 doesn't.
  return ItemInfoUtil::getMakeNum(*needed->itemInfo()) >= needed->makeNum;
}

void NeedMakeItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  view_->showItem(info);
  enableOrPale(*view_->btnHowToGet, bool(info));
  refreshWishButtons(info);
  // With nothing chosen `data` is empty, so `makeNum` may be read only below this.
  if (!info) return;
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->tfMakeNum->setText(QString::number(ItemInfoUtil::getMakeNum(*info)));
  view_->tfNeedMakeNum->setText(QString::number(data.toObject<Item>()->makeNum));
}

void NeedMakeItemScene::setBatchSelecting(bool selecting) {
  TitledItemListScene::setBatchSelecting(selecting);
  view_->btnHowToGet->setVisible(!selecting);
}
