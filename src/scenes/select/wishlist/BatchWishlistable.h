#pragma once

#include "helper/item/CheckableItem.h"

class TmButton;

/// A grid of `CheckableItem`s on which the player ticks several to wish for them, or to stop
/// wishing. A `BatchAddWishlistHelper` does the work.
class BatchWishlistable {
 public:
  virtual ~BatchWishlistable() = default;

  /// Of all pages; null for an empty slot.
  virtual const ValueList& checkableItems() const = 0;
  // What is wished for. Lists of recipes answer with what those make.
  virtual Ref<ItemInfo> getItemInfoFromCheckableItem(const CheckableItem& item) const {
    return item.itemInfo();
  }
  virtual Ref<ItemInfo> getItemInfoFromItemInfo(const Ref<ItemInfo>& info) const { return info; }

  virtual Ref<TmButton> checkAllButton() const = 0;
  virtual Ref<TmButton> unCheckAllButton() const = 0;
  // Null for what the list doesn't offer.
  virtual Ref<TmButton> executeBatchAddWishlistButton() const = 0;
  virtual Ref<TmButton> executeBatchRemoveWishlistButton() const = 0;
  virtual Ref<TmButton> cancelButton() const = 0;

  // In both the list calls the helper's `finishSelecting`.
  virtual void onCompleteBatchAddWishlist() = 0;  // also after a removal
  virtual void onCancelBatchAddWishlist() = 0;
};
