/*
 * Lists the gifts the player holds and shows, for the chosen one, the item inside and how many he
 * has of both. When the item inside is a material, a button leads to what can be made of it. The
 * list is taken once, when the scene is constructed.
 */
#include "scenes/select/SelectPresentGiftItemScene.h"

#include "helper/item/RecipeUtil.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "zel/core/Director.h"

class SelectPresentGiftItemSceneView : public GridViewOf<SelectPresentGiftItemSceneView> {
 public:
  static constexpr auto File = "select/present_gift.svg";

  Part<Node> text_present_blank{this, "text_present_blank"};
  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> ftfGiftName{this, "info.ftfGiftName"};
  Part<Text> tfGiftMyNum{this, "info.tfGiftMyNum"};
  Part<TmButton> btnMakableItem{this, "info.btnMakableItem"};
};

SelectPresentGiftItemScene::SelectPresentGiftItemScene()
    : SelectItemBaseScene(toDatas(getHaveItems(classOf<ItemInfoGift>()))) {}

void SelectPresentGiftItemScene::initialize() {
  view_ = initializeGrid(make<SelectPresentGiftItemSceneView>());
  showWhenEmpty(view_->text_present_blank);
  // Nothing is chosen on this screen, so the values handed back are null.
  view_->closeBtn->sigTouch.add(this,
                                [] { Director::popScene(1, nullptr, nullptr, nullptr, nullptr); });
  view_->btnMakableItem->sigTouch.add(this, [this] {
    // The cast needs no test, for the button is visible only while a gift with a material inside
    // is selected.
    RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo().as<ItemInfoGift>()->giftItemInfo());
  });
  refreshInfoView(nullptr, {});
}

void SelectPresentGiftItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  auto gift = info.as<ItemInfoGift>();
  Ref<ItemInfo> inside = gift ? gift->giftItemInfo() : nullptr;
  view_->showItem(gift);
  view_->btnMakableItem->setVisible(bool(inside.as<ItemInfoMaterial>()));
  // With no gift the texts below keep their last content; the button has already been hidden.
  if (!gift) return;
  view_->tfNum->setText(getHaveItemNumAsString(*gift));
  view_->ftfGiftName->setText(inside ? inside->name : QString());
  view_->tfGiftMyNum->setText(inside ? getHaveItemNumAsString(*inside) : QString());
}
