/*
 * Shows a recipe's materials in a grid, each with the number owned against the number needed, and
 * details of the selected one beside its wishlist buttons. The list is fixed when the scene is
 * made. `initialize` builds the view and connects it, and from then on each selection passes
 * through `refreshInfoView`.
 */
#include "scenes/atelier/RecipeNeedItemsScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "zel/core/Director.h"

class RecipeNeedItemsSceneView : public GridViewOf<RecipeNeedItemsSceneView> {
 public:
  static constexpr auto File = "atelier/need_items.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<Text> tfSubText{this, "tfSubText"};
  Part<Text> tfType{this, "info.tfType"};
  Part<Text> tfHasNum{this, "info.tfHasNum"};
  Part<Text> tfNeedNum{this, "info.tfNeedNum"};
  Part<Container> needed{this, "info.needed"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
  Part<TmButton> btnAddWishlist{this, "info.btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "info.btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "info.btnEditWishlist"};
};

void RecipeNeedItemsScene::open(const ItemInfoRecipe& recipe) {
  Director::pushScene(make<RecipeNeedItemsScene>(recipe.needItems, recipe.name + "の材料"));
}

RecipeNeedItemsScene::RecipeNeedItemsScene(const std::vector<Ref<Item>>& items, QString title)
    : SelectItemBaseScene(toDatas(items)), title_(std::move(title)) {}

RecipeNeedItemsScene::~RecipeNeedItemsScene() = default;

void RecipeNeedItemsScene::initialize() {
  view_ = initializeGrid(make<RecipeNeedItemsSceneView>());
  view_->tfTitle->setText(title_);
  // A text given before the view existed was only stored by `setSubText`; this call puts it on
  // screen.
  setSubText(subText_);
  view_->needed->setVisible(areNeeded());
  // Connected for one touch only, so a second tap can't pop the scene beneath as well.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  // Only equipment has a preview here; a tap on the icon of anything else does nothing.
  view_->sigTouchItemIcon().add(this, [this] {
    if (selectedInfo().as<ItemInfoEquipment>()) ItemPanelUtil::showPreview(*this, selectedInfo());
  });
  view_->btnHowToGet->sigTouch.add(this,
                                   [this] { HowToGetMaterialWindow::show(this, selectedInfo()); });
  wishes_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                  view_->btnEditWishlist));
  wishes_->hideButtons();
  // Starts with nothing selected. It comes after `wishes_` is made, because `refreshInfoView` may
  // use it even for a null item.
  refreshInfoView(nullptr, {});
}

void RecipeNeedItemsScene::setSubText(const QString& text) {
  subText_ = text;
  if (!view_) return;
  view_->tfSubText->setText(text);
  // The title gives way to the sub-text plus a gap of 16: a sub-text 84 wide leaves 600 - 100 =
  // 500. The text has to be set first, as its width is measured here.
  view_->tfTitle->set(&TextStyle::width,
                      600 - (text.isEmpty() ? 0 : view_->tfSubText->textWidth() + 16));
}

// Writes the count on a new cell straight away, from the item that the base gave it. A cell
// without one is left alone by the null test.
Ref<ItemIconButton> RecipeNeedItemsScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  onRefreshItemIconButton(*cell, cell->itemInfo(), cell->itemData);
  return cell;
}

void RecipeNeedItemsScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                                                   const Value& data) {
  if (!info) return;
  // Owned over needed: 3 in hand of 5 reads "3/5".
  cell.icon()->setText(
      QString("%1/%2").arg(getHaveItemNumAsString(*info)).arg(data.toObject<Item>()->num),
      0xFFFFFF);
}

// True once the player has enough: 5 of 5 counts, 4 of 5 does not.
bool RecipeNeedItemsScene::isChangeColor(const Value& data) const {
  Ref<Item> needed = data.toObject<Item>();
  return UserData::viewer()->countItem(needed->itemInfoId) >= needed->num;
}

// With a null item the how-to-get button is hidden and the labels keep their old text. The wish
// helper is told of the null too, so that its buttons follow the selection.
void RecipeNeedItemsScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  view_->showItem(info);
  view_->btnHowToGet->setVisible(bool(info));
  if (info) {
    view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
    view_->tfHasNum->setText(getHaveItemNumAsString(*info));
    // Uses the same test that shows or hides `needed` in `initialize`; the two have to agree, or
    // the number would stay unset in a visible box.
    if (areNeeded()) view_->tfNeedNum->setText(QString::number(data.toObject<Item>()->num));
  }
  if (visible_wishlist_button) wishes_->refreshVisibleButton(info);
}
