/*
 * Shows the player's wishes as a grid and keeps it in step with the user data. Single changes
 * arrive as signals from `wishes_`, and removals of many through `onCompleteBatchAddWishlist`.
 * Both replace entries by empty ones through `changeItems` on the current page, so indexes stay
 * valid, also the one kept in `removing_`.
 */
#include "scenes/select/wishlist/MyWishlistScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/itemInfo/NeedLevel.h"
#include "service/UserDataService.h"
#include "ui/parts/PaleButton.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/touch/TouchManager.h"

// The strings name elements of the SVG, so they have to change together with it.
class MyWishlistSceneView : public GridViewOf<MyWishlistSceneView, BatchWishParts> {
 public:
  static constexpr auto File = "select/my_wishlist.svg";

  Part<TabButton> tabWishlist{this, "tabWishlist"};
  Part<Node> text_wishlist_blank{this, "text_wishlist_blank"};
  Part<TmButton> btnBatchRemoveWishlist{this, "btnBatchRemoveWishlist"};
  Part<Text> tfPrice{this, "info.tfPrice"};
  Part<Text> tfRarity{this, "info.tfRarity"};
  Part<Text> tfType{this, "info.tfType"};
  Part<Text> tfWishNum{this, "info.tfWishNum"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<TmButton> btnChange{this, "info.btnChange"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
};

namespace {

// Wishes without a known entry are left out.
ItemInfoUtil::Checkables ownWishes() {
  std::vector<Ref<Item>> known;
  for (const Ref<WishItem>& wish : UserData::viewer()->wishItems()) {
    if (wish && wish->itemInfo()) known.push_back(wish);
  }
  return ItemInfoUtil::convertItemToCheckableItems(known);
}

}  // namespace

void TransitSceneUtil::pushMyWishlistScene() {
  Director::pushScene(make<MyWishlistScene>());
}

MyWishlistScene::MyWishlistScene() : BatchWishlistScene(toDatas(ownWishes())) {}

MyWishlistScene::~MyWishlistScene() = default;

// The order matters: `initializeWishes` asks for the remove button, which comes from `view_`, and
// `wishes_` exists only after it.
void MyWishlistScene::initialize() {
  view_ = initializeGrid(make<MyWishlistSceneView>());
  view_->text_wishlist_blank->setVisible(datas().empty());
  view_->tabWishlist->activate();
  view_->btnHowToGet->sigTouch.add(this, [this] { onHowToGet(); });
  initializeWishes(*view_, nullptr, view_->btnChange);
  wishes_->sigStartRemove.add(this, &MyWishlistScene::onStartRemove);
  wishes_->sigFailed.add(this, [this] {
    // The server may have removed it, and only its answer was lost.
    auto item = elementAs<Item>(removing_.entry);
    // The cell is filled again only if the user data still has the wish.
    if (item && UserData::viewer()->getWishItem(item->itemInfo())) {
      setEntry(removing_.index, removing_.entry);
    }
  });
  wishes_->sigChangeNum.add(
      this, [this](const Ref<ItemInfo>&, const Ref<Item>&, int num) { onChangeNum(num); });
  TouchManager::sigUp.add(this, [this] {
    // Touches are reported from outside this scene too, so those made while it isn't active must
    // not clear the info.
    if (isActive()) refreshInfoView(nullptr, {});
  });
  sigSceneActive.add(this, &MyWishlistScene::dropFulfilled);
  $userData().sigCatchUp.add(this, &MyWishlistScene::dropFulfilled);
  refreshInfoView(nullptr, {});
}

void MyWishlistScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  enableOrPale(*view_->btnHowToGet, bool(info));
  refreshWishButtons(info);
  // All that follows reads the entry, so an empty choice ends here.
  if (!info) return;
  std::optional<int> level = needLevelOf(info);
  view_->tfPrice->setText(QString::number(info->priceTolmi));
  view_->tfRarity->setText(info->itemRank());
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNeedLv->setText(level ? QString::number(*level) : QString());
  if (auto wish = UserData::viewer()->getWishItem(info)) {
    view_->tfWishNum->setText(QString::number(wish->num));
  }
}

void MyWishlistScene::onStartRemove() {
  // Saved before the cell is emptied, as `sigFailed` may need the entry again.
  removing_ = {selectedIndex(), selectedData()};
  setEntry(selectedIndex(), {});
}

void MyWishlistScene::onChangeNum(int num) {
  if (num == 0) {
    setEntry(selectedIndex(), {});
    refreshInfoView(nullptr, {});
    return;
  }
  // `collectIds` sends an id as often as this number says, so it has to follow the change.
  selectedItem()->num = num;
  refreshInfoView(selectedInfo(), selectedData());
}

void MyWishlistScene::setEntry(int index, const Value& entry) {
  // Works on a copy and hands the whole list back; an index outside it makes `at` throw.
  ValueList entries = datas();
  entries.at(index) = entry;
  changeItems(std::move(entries), curPage());
}

void MyWishlistScene::setBatchSelecting(bool selecting) {
  BatchWishlistScene::setBatchSelecting(selecting);
  view_->btnHowToGet->setVisible(!selecting);
}

/// He may have got a thing by a screen above, or on another device.
void MyWishlistScene::dropFulfilled() {
  // The user data decides: an entry whose wish is no longer there is emptied. The grid is changed
  // only if that happened, since this runs each time the scene becomes active.
  ValueList entries = datas();
  bool hasGone = false;
  for (Value& entry : entries) {
    if (!entry || UserData::viewer()->getWishItem(entry.toObject<Item>()->itemInfo())) continue;
    entry = {};
    hasGone = true;
  }
  if (hasGone) changeItems(std::move(entries), curPage());
}

// The info comes last, because `refreshWishButtons` does nothing until the ticking is over.
void MyWishlistScene::onCompleteBatchAddWishlist() {
  dropFulfilled();
  setBatchSelecting(false);
  refreshInfoView(nullptr, {});
}

Ref<TmButton> MyWishlistScene::executeBatchRemoveWishlistButton() const {
  return view_->btnBatchRemoveWishlist;
}
