/*
 * Joins a grid with the two ways to the wishlist, `WishHelper` for the chosen item and
 * `BatchAddWishlistHelper` for many. `setBatchSelecting` switches between them and is where both
 * completing and cancelling end up.
 */
#include "scenes/select/wishlist/BatchWishlistScene.h"

#include "helper/wish/WishHelper.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"
#include "ui/reward/HowToGetItemWindow.h"
#include "zel/core/Director.h"

BatchWishlistScene::BatchWishlistScene(ValueList datas) : SelectItemBaseScene(std::move(datas)) {}

BatchWishlistScene::~BatchWishlistScene() = default;

void BatchWishlistScene::initializeWishes(BatchWishParts& parts, Ref<TmButton> add,
                                          Ref<TmButton> remove) {
  // Must come before the batch helper is made, since that finds its buttons through `parts_`.
  parts_ = &parts;
  parts.closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  parts.sigTouchItemIcon().add(
      this, [this] { ItemPanelUtil::showPreview(*this, parts_->itemIcon().itemInfo()); });
  parts.btnBatchWish->sigTouch.add(this, [this] { setBatchSelecting(true); });
  wishes_ = keep(make<WishHelper>(this, std::move(add), std::move(remove), parts.btnEditWishlist));
  batch_ = keep(make<BatchAddWishlistHelper>(*this, *this));
}

// After the ticking the single buttons stay hidden until the next `refreshWishButtons`; the flag
// merely allows them again.
void BatchWishlistScene::setBatchSelecting(bool selecting) {
  parts_->btnBatchWish->setVisible(!selecting);
  visible_wishlist_button = !selecting;
  wishes_->hideButtons();
  selecting ? batch_->startSelecting() : batch_->finishSelecting();
}

void BatchWishlistScene::refreshWishButtons(const Ref<ItemInfo>& info, bool refuseHatena) {
  if (visible_wishlist_button) wishes_->refreshVisibleButton(info, refuseHatena);
}

void BatchWishlistScene::onHowToGet() {
  const Ref<ItemInfo>& info = selectedInfo();
  // An entry named "なし" counts as no choice.
  if (!info || info->name == "なし") return;
  HowToGetItemWindow::show(this, info);
}
