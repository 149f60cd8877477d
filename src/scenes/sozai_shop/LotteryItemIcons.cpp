/*
 * Makes one hidden icon for each material and then, frame by frame, shows the next one that can
 * still be bought. startAnimation brings the current lineup, whose order must match that of the
 * icons, since both are read with the same index.
 */
#include "scenes/sozai_shop/LotteryItemIcons.h"

void LotteryItemIcons::setUp() {
  constexpr int Size = 80;
  ActorSprite::setUp();
  for (const BottaItem& item : lineup_->items) {
    auto icon = addChild(make<ItemIcon>(item.itemInfo(), Size, ItemIconOptions{.noBg = true}));
    icon->setPosition(-Size / 2, -Size / 2);
    icon->setVisible(false);
    icons_.push_back(icon);
  }
}

void LotteryItemIcons::startAnimation(Ref<BottaItems> lineup) {
  lineup_ = std::move(lineup);
  // Starting from the last icon, the first step lands on index 0: with 10 icons, (9 + 1) % 10.
  shown_ = icons_.size() - 1;
  setUpdateFunc(&LotteryItemIcons::showNext);
}

void LotteryItemIcons::stopAnimation() {
  clearUpdateFunc();
  for (const auto& icon : icons_) icon->setVisible(false);
}

void LotteryItemIcons::showNext() {
  size_t count = std::min(icons_.size(), lineup_->items.size());
  for (size_t step = 1; step <= count; ++step) {
    size_t next = (shown_ + step) % count;
    if (!lineup_->items[next].isBuyable()) continue;
    // Hiding comes before showing. If a single material is buyable, the search comes round to the
    // same icon, which must end up visible.
    icons_[std::exchange(shown_, next)]->setVisible(false);
    icons_[next]->setVisible(true);
    return;
  }
}
