/*
 * Shows up to fifteen gifts in a grid that acts as one button. setUp makes the icons once and
 * empty; refreshIcons then reuses them for each list of gifts, with pictures from a shared pool.
 */
#include "scenes/travel/airport/GiftComponent.h"

#include "model/itemInfo/ItemInfo.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/item/ItemIcon.h"

namespace {

constexpr int GiftColumns = 5, GiftRows = 3, GiftSize = 50, GiftGap = 8;
constexpr int GiftStep = GiftSize + GiftGap;

}  // namespace

GiftComponent::GiftComponent() : TouchButton(make<Container>(), nullptr, 0, 0) {}
GiftComponent::~GiftComponent() = default;

void GiftComponent::setUp() {
  auto strip = spriteNormal().as<Container>();
  for (int i = 0; i < GiftColumns * GiftRows; ++i) {
    icons_.push_back(strip->addChild(make<ItemIcon>(Ref<ItemInfo>(), GiftSize)));
    // Icon 7 is in column 2 and row 1, so it goes to (116, 58).
    icons_.back()->setPosition(i % GiftColumns * GiftStep, i / GiftColumns * GiftStep);
  }
  TouchButton::setUp();
  setName("gifts");
}

QRectF GiftComponent::getTouchAreaRect() const {
  // No gap follows the last icon: 5 * 58 - 8 = 282 wide and 3 * 58 - 8 = 166 high.
  return {toStage({}), QSizeF(GiftColumns * GiftStep - GiftGap, GiftRows * GiftStep - GiftGap)};
}

void GiftComponent::refreshIcons(const std::vector<ItemAndWeight>& weights,
                                 LoaderWrapperPool& pool) {
  // All give their pictures back first, so that the pool has them.
  for (const auto& icon : icons_) {
    icon->replaceItem(nullptr);
    icon->setVisible(false);
  }
  auto next = icons_.begin();
  for (const ItemAndWeight& gift : weights) {
    Ref<ItemInfo> info = gift.itemInfo();
    // A gift without item data takes up no place, and those beyond the fifteenth icon are passed
    // over.
    if (!info || next == icons_.end()) continue;
    (*next)->replaceItem(info, {.wrapper = pool.iconOf(*info), .noNum = true});
    (*next++)->setVisible(true);
  }
}
