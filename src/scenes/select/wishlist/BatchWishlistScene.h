#pragma once

#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/wishlist/BatchWishlistable.h"

class BatchAddWishlistHelper;
class WishHelper;

/// What the view of a grid has on which the player ticks items for his wishlist.
class BatchWishParts : public GridParts {
 public:
  using GridParts::GridParts;

  Part<TmButton> btnBatchWish{view_, "btnBatchWish"};
  Part<TmButton> btnCheckAll{view_, "btnCheckAll"};
  Part<TmButton> btnUnCheckAll{view_, "btnUnCheckAll"};
  Part<TmButton> btnCancel{view_, "btnCancel"};
  Part<TmButton> btnEditWishlist{view_, "info.btnEditWishlist"};
};

/// A grid of `CheckableItem`s with both ways to the wishlist: the buttons for the chosen item, and
/// the ticking of many, during which those are hidden. It pops nothing.
class BatchWishlistScene : public SelectItemBaseScene, public BatchWishlistable {
 public:
  ~BatchWishlistScene() override;

  const ValueList& checkableItems() const override { return datas(); }
  Ref<TmButton> checkAllButton() const override { return parts_->btnCheckAll; }
  Ref<TmButton> unCheckAllButton() const override { return parts_->btnUnCheckAll; }
  Ref<TmButton> cancelButton() const override { return parts_->btnCancel; }
  void onCompleteBatchAddWishlist() override { setBatchSelecting(false); }
  void onCancelBatchAddWishlist() override { setBatchSelecting(false); }

 protected:
  explicit BatchWishlistScene(ValueList datas);

  /// After `initializeGrid`. The view outlives this. There need be no button that adds.
  void initializeWishes(BatchWishParts& parts, Ref<TmButton> add, Ref<TmButton> remove);
  virtual void setBatchSelecting(bool selecting);
  /// Shows the one that fits the item, unless he is ticking.
  void refreshWishButtons(const Ref<ItemInfo>& info, bool refuseHatena = false);
  /// Tells where the chosen item can be had.
  void onHowToGet();

  Ref<WishHelper> wishes_;

 private:
  BatchWishParts* parts_ = nullptr;
  Ref<BatchAddWishlistHelper> batch_;
  bool visible_wishlist_button = true;
};
