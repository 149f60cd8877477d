#pragma once

#include "scenes/atelier/modes/AtelierMode.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"

/// The player ticks recipes of a list to wish for what they make, and then returns to that list.
class BatchWishlistMode : public AtelierMode {
 public:
  BatchWishlistMode(AtelierScene& scene, Ref<AtelierMode> list)
      : AtelierMode(scene), list_(std::move(list)) {}

  void enterMode() override {
    scene_.preventOpenInfoPanel = true;
    scene_.setGridVisible(true);
    scene_.batchAddWishlistHelper().startSelecting();
    scene_.sigBatchOver.add(this, [this] { scene_.changeMode(list_); });
  }

 private:
  void exitMode() override {
    scene_.preventOpenInfoPanel = false;
    scene_.batchAddWishlistHelper().finishSelecting();
    scene_.setGridVisible(false);
  }

  Ref<AtelierMode> list_;
};
