#pragma once

#include "model/shop/BottaItems.h"
#include "ui/item/ItemIcon.h"
#include "zel/core/ActorSprite.h"

/// What flies out of the lottery box: in each frame another of the materials that can be drawn. The
/// pictures load when it is made. It stands around its origin, and shows only while it runs.
class LotteryItemIcons : public ActorSprite {
 public:
  explicit LotteryItemIcons(Ref<BottaItems> lineup) : lineup_(std::move(lineup)) {}

  /// The lineup as it is now, with its dust box.
  void startAnimation(Ref<BottaItems> lineup);
  void stopAnimation();

 protected:
  void setUp() override;

 private:
  void showNext();

  Ref<BottaItems> lineup_;
  std::vector<Ref<ItemIcon>> icons_;
  size_t shown_ = 0;
};
