/*
 * Lets the player pick one of the guests' presents for a member of the party and hands the choice
 * back as the result of the popped scene; closing hands back null. The grid comes from the base
 * class, and the hooks here add the amount and the wish mark to each cell and fill the panel for
 * the selected one. The target decides the wording and the wishes: it may be the player himself,
 * another user, or null for a helper, who has no wishes.
 */
#include "scenes/party/room/SelectPartyGiftItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/image/ProfileIcon.h"
#include "zel/core/Director.h"

class SelectPartyGiftItemSceneView : public GridViewOf<SelectPartyGiftItemSceneView> {
 public:
  static constexpr auto File = "party/room/select_gift.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfType{this, "info.tfType"}, tfNum{this, "info.tfNum"},
      tfGuest{this, "info.tfGuest"}, tfWish{this, "info.tfWish"}, tfTargetNum{this, "tfTargetNum"};
  Part<Node> targetNum{this, "targetNum"};
  Part<TmButton> btnChoice{this, "btnChoice"}, btnMake{this, "btnMake"};
};

namespace {

// Cells are reused for other items, so an amount of 1 has to remove the old number and not merely
// skip setting one. Internal items show their amount in their own way, even when it is 1.
void showGiftAmount(ItemIcon& icon, const Ref<Item>& gift) {
  if (!gift) return;
  if (gift->itemInfo().as<ItemInfoInternal>()) return icon.attachInternalNum(gift->num);
  gift->num > 1 ? icon.setNum(gift->num) : icon.removeNum();
}

}  // namespace

SelectPartyGiftItemScene::SelectPartyGiftItemScene(
    const std::vector<Ref<GuestGiftItem>>& guestItems, Ref<UserData> targetUser)
    : SelectItemBaseScene(toDatas(guestItems)), target_(std::move(targetUser)) {}

SelectPartyGiftItemScene::~SelectPartyGiftItemScene() = default;

void SelectPartyGiftItemScene::initialize() {
  // Fetched before the grid is made, because each cell asks wishFor() for its mark. For a helper
  // the list stays empty.
  if (target_)
    wishes_ = WishlistUtil::getMaterialItemsWithoutHasItem(target_, /*includeNeeds=*/true);
  view_ = initializeGrid(make<SelectPartyGiftItemSceneView>());
  view_->itemIconSize = 140;
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(1, nullptr); });
  view_->btnChoice->sigTouch.add(this, &SelectPartyGiftItemScene::choose);
  view_->btnMake->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  showTitle();
  // Nothing is selected yet, so the panel starts without its buttons.
  refreshInfoView(nullptr, {});
}

bool SelectPartyGiftItemScene::isForViewer() const {
  // Compared by id, so another object for the same player counts as well. A helper is never the
  // viewer.
  return target_ && target_->id == UserData::viewer()->id;
}

void SelectPartyGiftItemScene::showTitle() {
  if (isForViewer()) return view_->tfTitle->setText("あなたのおみやげを選択");
  view_->tfTitle->setText((target_ ? target_->userName : PartyRoomScene::HelperName) +
                          "へのおみやげを選択");
  // The picture takes the title's old x, and the title moves 68 to the right afterwards. In the
  // other order the picture would move along with it.
  auto picture = $(make<ProfileIcon>(target_ ? target_->personId : QString(), 52))
                     .pos(view_->tfTitle->x(), 10)
                     .addTo(this);
  picture->autoDispose = false;  // the list of recipes covers this screen
  view_->tfTitle->setX(view_->tfTitle->x() + 68);
}

Ref<ItemIconButton> SelectPartyGiftItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  // The hook is called by hand for a new cell, so that it starts with the same mark and amount
  // that a refresh would give it.
  onRefreshItemIconButton(*cell, cell->itemInfo(), cell->itemData);
  return cell;
}

void SelectPartyGiftItemScene::onRefreshItemIconButton(ItemIconButton& cell,
                                                       const Ref<ItemInfo>& info,
                                                       const Value& data) {
  Ref<WishItem> wish = info ? wishFor(*info) : nullptr;
  // Set in both cases, since a reused cell may still carry the mark of its last item. An empty
  // cell has no wish and loses it.
  cell.icon()->setIsWished(wish && wish->num > 0);
  showGiftAmount(*cell.icon(), elementAs<Item>(data));
}

void SelectPartyGiftItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  view_->showItem(info);
  view_->btnChoice->setVisible(bool(info));
  view_->btnMake->setVisible(bool(info));
  view_->targetNum->setVisible(!isForViewer());
  // The selected data is read only below this line, as an empty selection has none. With an item
  // it must be a GuestGiftItem.
  if (!info) return;

  auto gift = data.toObject<GuestGiftItem>();
  showGiftAmount(*view_->itemIcon().icon(), gift);
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  // A helper has no belongings to count, so a dash stands in for the number.
  view_->tfTargetNum->setText(target_ ? QString::number(target_->getHaveItemNum(info->id)) : "−");
  view_->tfGuest->setText(gift->guestInfo() ? gift->guestInfo()->name : QString());
  view_->tfWish->setText(wishNote(*info));
  // The button stays visible for other items but can't be pressed, as the recipes are looked up by
  // material.
  view_->btnMake->setEnabled(bool(info.as<ItemInfoMaterial>()));
}

Ref<WishItem> SelectPartyGiftItemScene::wishFor(const ItemInfo& info) const {
  int index = WishlistUtil::indexOf(wishes_, info.id);
  return index < 0 ? nullptr : wishes_[index];
}

QString SelectPartyGiftItemScene::wishNote(const ItemInfo& info) const {
  Ref<WishItem> wish = wishFor(info);
  // A wish for the item itself goes before its use as a material, and here its amount doesn't
  // matter. An item wanted only as a material needs an amount above 0: with 3 the second note
  // shows, with 0 none.
  if (wish && wish->isAcuallyWished)
    return isForViewer() ? "ほしいアイテムです" : "ほしがっています！";
  if (!wish || wish->num <= 0) return {};
  return isForViewer() ? "ほしいアイテムの\n材料として必要です"
                       : "ほしいものの材料として\n必要としてます！";
}

void SelectPartyGiftItemScene::choose() {
  // The player can't keep an invitation himself, so the alert leaves the scene open for another
  // choice. For a member or a helper the same card goes through.
  if (isForViewer() && selectedInfo().as<ItemInfoGuestCard>()) {
    TamveloDialog::showAlert(
        "", "招待状は自分では受け取ることができません。\nパーティー協力者にあげましょう。");
    return;
  }
  Director::popScene(1, selectedData());
}
