/*
 * Lets the player give a material and marks the ones the receiver can use. The wishes are read
 * once into `wished_`; the cells take their mark from them and the panel its text. A present
 * passes up to three checks in `onPresent` before the message scene opens.
 */
#include "scenes/select/present/SelectPresentMaterialScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/wish/WishlistUtil.h"
#include "scenes/select/SelectMaterialSceneView.h"
#include "ui/window/ConfirmMaterialWindow.h"

SelectPresentMaterialScene::SelectPresentMaterialScene()
    : PresentPickerScene(toDatas(ItemInfoUtil::getMaterialCheckableItems())) {}

SelectPresentMaterialScene::~SelectPresentMaterialScene() = default;

void SelectPresentMaterialScene::initialize() {
  // Read before the grid is set up, because a cell looks up its mark here as soon as it is
  // created.
  wished_ = WishlistUtil::getMaterialItems(OwnerDataLocator::get(), /*includeNeeds=*/true);
  view_ = initializeGrid(make<SelectMaterialSceneView>());
  view_->tfTitle->setText("素材をプレゼント");
  view_->numLabel->setVisible(true);
  view_->showCapacity();
  view_->btnMakableItem->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  initializePicker(*view_, *view_->btnPresent);
}

// Matches by item id. An empty cell has no info and so counts as not wished for.
Ref<WishItem> SelectPresentMaterialScene::wishFor(const Ref<ItemInfo>& info) const {
  int index = info ? WishlistUtil::indexOf(wished_, info->id) : -1;
  return index < 0 ? nullptr : wished_[index];
}

Ref<ItemIconButton> SelectPresentMaterialScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = PresentPickerScene::createItemIconButton(slot);
  // Marks the new cell right away, by the same way that later refreshes take.
  onRefreshItemIconButton(*cell, cell->itemInfo(), cell->itemData);
  return cell;
}

void SelectPresentMaterialScene::onRefreshItemIconButton(ItemIconButton& cell,
                                                         const Ref<ItemInfo>& info, const Value&) {
  // Set in both directions, so a cell that gets another item loses the old mark.
  cell.icon()->setIsWished(bool(wishFor(info)));
}

void SelectPresentMaterialScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  view_->btnPresent->setVisible(bool(info));
  view_->btnMakableItem->setVisible(bool(info));
  if (!info) return;
  view_->tfMyNum->setText(getHaveItemNumAsString(*info));
  view_->tfHisNum->setText(QString::number(ItemInfoUtil::getOwnerHaveItemNum(*info)));
  Ref<WishItem> wish = wishFor(info);
  // There are three cases: no wish, a wish for the material itself, and a wish for something that
  // is made from it.
  view_->tfAlert->setText(!wish                   ? ""
                          : wish->isAcuallyWished ? "ほしがっています！"
                                                  : "ほしいものの材料として\n必要としてます！");
}

// What can't be given is refused first, so the player isn't asked to confirm it in vain. A rare
// material needs his yes; after that, as for a common one, the base class checks whether the
// receiver has room.
void SelectPresentMaterialScene::onPresent() {
  if (refusesNoGive()) return;
  if (!ItemInfoUtil::checkRareMaterial(selectedInfo()->id)) return PresentPickerScene::onPresent();
  ConfirmPresentRareMaterialWindow::confirm(this, {selectedInfo()->id})
      .then(this, [this](bool yes) {
        if (yes) PresentPickerScene::onPresent();
      });
}
