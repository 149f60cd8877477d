/*
 * Lets the player give away a wrapped gift while the panel tells him about its content. Each cell
 * holds the gift itself, and `refreshInfoView` looks up the item inside for the name, the counts
 * and the recipe button.
 */
#include "scenes/select/present/SelectGiftItemPresentScene.h"

#include "helper/item/RecipeUtil.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoMaterial.h"

class SelectGiftItemPresentSceneView
    : public GridViewOf<SelectGiftItemPresentSceneView, PresentParts> {
 public:
  static constexpr auto File = "select/present_gift_item.svg";

  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> ftfGiftName{this, "info.ftfGiftName"};
  Part<Text> tfGiftMyNum{this, "info.tfGiftMyNum"};
  Part<Text> tfGiftHisNum{this, "info.tfGiftHisNum"};
  Part<TmButton> btnMakableItem{this, "info.btnMakableItem"};
};

// One piece is enough to be listed, so the last one can be given too.
SelectGiftItemPresentScene::SelectGiftItemPresentScene()
    : PresentPickerScene(toDatas(itemsToGive(classOf<ItemInfoGift>(), 1))) {}

SelectGiftItemPresentScene::~SelectGiftItemPresentScene() = default;

void SelectGiftItemPresentScene::initialize() {
  view_ = initializeGrid(make<SelectGiftItemPresentSceneView>());
  initializePicker(*view_);
  view_->btnMakableItem->sigTouch.add(this, [this] {
    // Asks for recipes with the content, not the gift. The button shows only when the content is a
    // material.
    RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo().as<ItemInfoGift>()->giftItemInfo());
  });
}

void SelectGiftItemPresentScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  Ref<ItemInfo> inside = info ? info.as<ItemInfoGift>()->giftItemInfo() : nullptr;
  // Cleared before the early return, so that the previous gift doesn't stay in the panel when
  // there is no content to show.
  view_->showItem(nullptr);
  view_->btnPresent->setVisible(bool(inside));
  view_->btnMakableItem->setVisible(bool(inside.as<ItemInfoMaterial>()));
  if (!inside) return;
  view_->showItem(info);
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->ftfGiftName->setText(inside->name);
  // Counts the content as the player has it unwrapped; `tfNum` above counts the gifts.
  view_->tfGiftMyNum->setText(getHaveItemNumAsString(*inside));
  view_->tfGiftHisNum->setText(receiverNum(*inside));
}
