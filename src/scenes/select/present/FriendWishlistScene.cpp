/*
 * Lists what the owner of the visited room has wished for and lets the player give one of these
 * things. The cells come from `wishItemIds`, read once when the scene is made. The chosen item
 * goes through `refreshInfoView`, which fills the panel and decides on the present button; that
 * button leads to `onPresent`.
 */
#include "scenes/select/present/FriendWishlistScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/wish/PresentItemHelper.h"
#include "model/itemInfo/NeedLevel.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/touch/TouchManager.h"

class FriendWishlistSceneView : public GridViewOf<FriendWishlistSceneView> {
 public:
  static constexpr auto File = "select/friend_wishlist.svg";

  Part<TabButton> tabWall{this, "tabWall"};
  Part<Node> text_wishlist_blank{this, "text_wishlist_blank"};
  Part<TmButton> btnPresent{this, "info.btnPresent"};
  Part<Text> tfPrice{this, "info.tfPrice"};
  Part<Text> tfRank{this, "info.tfRank"};
  Part<Text> tfType{this, "info.tfType"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<Text> tfMyNum{this, "info.tfMyNum"};
  Part<Text> tfHisNum{this, "info.tfHisNum"};
  Part<Text> tfAlert{this, "info.tfAlert"};
};

FriendWishlistScene::FriendWishlistScene()
    : PresentPickerScene(toDatas(OwnerDataLocator::get()->wishItemIds)) {}

FriendWishlistScene::~FriendWishlistScene() = default;

void FriendWishlistScene::initialize() {
  view_ = initializeGrid(make<FriendWishlistSceneView>());
  // The list is fixed from the start, so the notice is set only once here.
  view_->text_wishlist_blank->setVisible(datas().empty());
  view_->tabWall->activate();
  view_->sigTouchItemIcon().add(
      this, [this] { ItemPanelUtil::showPreview(*this, view_->itemIcon().itemInfo()); });
  // The end of a touch empties the panel, but only while this scene is active.
  TouchManager::sigUp.add(this, [this] {
    if (isActive()) refreshInfoView(nullptr, {});
  });
  // Comes last: it calls `refreshInfoView` at once, which already needs `view_`.
  initializePicker(*view_, *view_->btnPresent);
}

void FriendWishlistScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  view_->btnPresent->setVisible(info && PresentItemHelper::isEnablePresent(*info));
  if (!info) return;
  std::optional<int> level = needLevelOf(info);
  view_->tfPrice->setText(QString::number(info->priceTolmi));
  view_->tfRank->setText(info->itemRank());
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNeedLv->setText(level ? QString::number(*level) : QString());
  view_->tfMyNum->setText(getHaveItemNumAsString(*info));
  view_->tfHisNum->setText(QString::number(ItemInfoUtil::getOwnerHaveItemNum(*info)));
  // An item without a level leaves `level` empty, and an empty optional is never greater than a
  // number, so no warning shows. With a needed level of 12 the warning shows to an owner at 11,
  // but not at 12. It is only a notice and doesn't hide the button.
  view_->tfAlert->setText(level > OwnerDataLocator::get()->level ? "相手のレベルがたりません" : "");
}

// Replaces the check for room in the base class. Friendship is tested last, so an item that is
// refused anyway gets its own message first.
void FriendWishlistScene::onPresent() {
  if (!PresentItemHelper::checkEnablePresentWhenEvent(*selectedInfo()) || refusesNoGive()) return;
  if (OwnerDataLocator::isFriend()) return transitMessageScene();
  TamveloDialog::showAlert("", "ぽむる友にならないと、自由にプレゼントをおくることはできません。");
}
