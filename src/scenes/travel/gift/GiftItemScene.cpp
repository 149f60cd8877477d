/*
 * Shows the gifts of a destination in a grid, with how easily the chosen one is found, how many
 * the player has, and buttons for the wishlist. The weights are kept beside the grid's own data
 * and are looked up by item id whenever the panel is refreshed.
 */
#include "scenes/travel/gift/GiftItemScene.h"

#include "helper/item/RecipeUtil.h"
#include "helper/wish/WishHelper.h"
#include "scenes/travel/gift/GiftGridView.h"
#include "zel/core/Director.h"

class GiftItemsSceneView : public GridViewOf<GiftItemsSceneView, GiftGridParts> {
 public:
  static constexpr auto File = "travel/gift_items.svg";

  Part<Text> tfNum{this, "info.tfNum"};
  Part<TmButton> btnAddWishlist{this, "btnAddWishlist"},
      btnRemoveWishlist{this, "btnRemoveWishlist"}, btnEditWishlist{this, "btnEditWishlist"};
};

// The base reads `giftRates` before the member takes it over, because bases are initialized before
// members.
GiftItemScene::GiftItemScene(std::vector<ItemAndWeight> giftRates, QString title)
    : SelectItemBaseScene(toDatas(giftRates)),
      giftRates_(std::move(giftRates)),
      title_(std::move(title)) {
  ignoreSortEventItemHead = true;
}

GiftItemScene::~GiftItemScene() = default;

void GiftItemScene::initialize() {
  view_ = initializeGrid(make<GiftItemsSceneView>());
  // The size is 50 less the length, kept from 20 to 30: 25 characters give 25.
  view_->tfTitle->setSize(titleSize(title_));
  view_->tfTitle->setText(title_);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnMakableItem->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  wishes_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                  view_->btnEditWishlist));
  // Counts and wishes can change in scenes opened from here, so the panel is refreshed on each
  // return.
  sigSceneActive.add(this, [this] { refreshInfoView(selectedInfo(), {}); });
}

void GiftItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  // Without a chosen item the search is for -1, which is meant to match no gift.
  auto entry = std::ranges::find(giftRates_, info ? info->id : -1, &ItemAndWeight::itemInfoId);
  view_->showGift(info, entry != giftRates_.end() ? std::optional(entry->weight) : std::nullopt);
  if (info) view_->tfNum->setText(QString::number(ItemInfoUtil::getHaveItemNum(*info)));
  wishes_->refreshVisibleButton(info);
}
