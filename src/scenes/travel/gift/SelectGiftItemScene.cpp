/*
 * Lets the player pick one thing for a given receiver, who may be the player himself. Things the
 * receiver wishes for, or needs as material for a wish, are marked in the grid and explained in
 * the panel. The picked item goes back to the opener as the result of the pop, and closing gives
 * null. The wishes are fetched once, at the start, and serve both the marks and the text.
 */
#include "scenes/travel/gift/SelectGiftItemScene.h"

#include "helper/item/RecipeUtil.h"
#include "helper/player/ProfileImageHelper.h"
#include "scenes/travel/gift/GiftGridView.h"
#include "ui/parts/ProfileImageSprite.h"
#include "zel/core/Director.h"

class SelectGiftItemSceneView : public GridViewOf<SelectGiftItemSceneView, GiftGridParts> {
 public:
  static constexpr auto File = "travel/select_gift.svg";

  Part<Container> face{this, "face"};
  Part<TmButton> btnChoice{this, "info.btnChoice"};
  Part<Text> tfMyNum{this, "info.tfMyNum"}, tfHisNum{this, "info.tfHisNum"},
      tfAlert{this, "info.tfAlert"};
  Part<Node> textHisNum{this, "info.textHisNum"};
};

SelectGiftItemScene::SelectGiftItemScene(const std::vector<Ref<Item>>& items, Ref<UserData> target)
    : SelectItemBaseScene(toDatas(items)), target_(std::move(target)) {
  ignoreSortEventItemHead = true;
}

SelectGiftItemScene::~SelectGiftItemScene() = default;

void SelectGiftItemScene::initialize() {
  // The wishes come before the grid, since each icon button looks them up when it is created.
  wishes_ = WishlistUtil::getMaterialItemsWithoutHasItem(target_, /*includeNeeds=*/true);
  view_ = initializeGrid(make<SelectGiftItemSceneView>());
  view_->itemIconSize = 140;
  showTitle();
  view_->tfHisNum->setVisible(!isForPlayer());
  view_->textHisNum->setVisible(!isForPlayer());

  // Each of these two buttons answers once, so a double tap on it can't pop a second scene.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(1, nullptr); });
  view_->btnChoice->sigTouch.addOnce(this, [this] { Director::popScene(1, selectedInfo()); });
  view_->btnMakableItem->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  refreshInfoView(nullptr, {});
}

void SelectGiftItemScene::showTitle() {
  view_->face->setVisible(!isForPlayer());
  if (isForPlayer()) return view_->tfTitle->setText("あなたのおみやげを選択");
  view_->tfTitle->setText(target_->userName + "へのおみやげを選択");
  view_->tfTitle->setX(view_->tfTitle->x() + 70);
  auto picture = ProfileImageHelper::createProfileImage(target_->personId, 56);
  picture->autoDispose = false;
  view_->face->addChild(picture)->setPosition(2, 2);
}

// Null stands for both no item and an item that isn't among the wishes, so callers need a single
// test.
Ref<WishItem> SelectGiftItemScene::wishFor(const Ref<ItemInfo>& info) const {
  int index = info ? WishlistUtil::indexOf(wishes_, info->id) : -1;
  return index >= 0 ? wishes_[index] : nullptr;
}

// Sets the mark either way, so a button that gets another item loses the mark of the one before.
// That is why both creating and refreshing a button come through here.
void SelectGiftItemScene::markWish(ItemIconButton& button) const {
  Ref<WishItem> wish = wishFor(button.itemInfo());
  button.icon()->setIsWished(wish && wish->num > 0);
}

Ref<ItemIconButton> SelectGiftItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> button = SelectItemBaseScene::createItemIconButton(slot);
  markWish(*button);
  return button;
}

void SelectGiftItemScene::onRefreshItemIconButton(ItemIconButton& button, const Ref<ItemInfo>&,
                                                  const Value&) {
  markWish(button);
}

// A direct wish comes first, whatever its number. Otherwise the item counts as material only with
// a number above 0, so an unwished entry with 0 gives an empty text.
QString SelectGiftItemScene::wishText(const Ref<ItemInfo>& info) const {
  Ref<WishItem> wish = wishFor(info);
  if (!wish) return {};
  if (wish->isAcuallyWished) return isForPlayer() ? "ほしいアイテムです" : "ほしがっています！";
  if (wish->num <= 0) return {};
  return isForPlayer() ? "ほしいアイテムの\n材料として必要です"
                       : "ほしいものの材料として\n必要としてます！";
}

void SelectGiftItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  Ref<TravelInfo> place = UserData::viewer()->travel.travelInfo();
  // The weight comes from the place of the player's current outing. Without a place, or for an
  // item that the place doesn't list, the gauge is hidden.
  const ItemAndWeight* entry = info && place ? place->getGiftWeight(info->id) : nullptr;
  view_->showGift(info, entry ? std::optional(entry->weight) : std::nullopt);
  view_->btnChoice->setVisible(bool(info));
  // With nothing chosen the texts below keep their old values, but the button for choosing is
  // already hidden, so null can't be picked with it.
  if (!info) return;
  view_->tfMyNum->setText(QString::number(ItemInfoUtil::getHaveItemNum(*info)));
  view_->tfHisNum->setText(QString::number(ItemInfoUtil::getHaveItemNum(*info, *target_)));
  view_->tfAlert->setText(wishText(info));
}
