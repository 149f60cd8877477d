/*
 * Puts a cell of 50 and a text side by side into the button's normal sprite, and refills both for
 * another item. `showAmount` runs after each change of item, because `ItemIcon::replaceItem`
 * removes the strip with the number.
 */
#include "ui/item/ItemDisplay.h"

#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "platform/art/Art.h"
#include "zel/display/Layouter.h"

void ItemDisplay::setUp() {
  TouchButton::setUp();
  Container* row = spriteNormal()->asContainer();
  icon_ = row->addChild(make<ItemIcon>(item_->itemInfo(), 50));
  text_ = $(Art::make("ui/item/cell.svg#SimpleText")).pos(56, 12).addTo(row)->find<Text>("field");
  text_->setText(item_->displayName());
  showAmount();
  // A line that can't be touched is disabled, yet `disabledBrightness` leaves it at full
  // brightness.
  setEnabledNoRefresh(!noTouch_);
}

void ItemDisplay::showAmount() {
  if (icon_->itemInfo().as<ItemInfoInternal>() && item_->itemInfoId != ItemInfoInternal::ID_STAMP) {
    icon_->attachInternalNum(item_->num);
  }
}

void ItemDisplay::replaceItem(const Ref<Item>& item, const Ref<LoaderWrapper>& wrapper) {
  item_ = item;
  icon_->replaceItem(item->itemInfo(), {.wrapper = wrapper});
  showAmount();
  auto recipe = item->itemInfo().as<ItemInfoRecipe>();
  Ref<ItemInfo> made = recipe ? recipe->makeItemInfo() : nullptr;
  text_->setText(made ? made->name + "\nが製造可能になる" : item->displayName());
  // The recipe's text has two lines and so starts 12 higher.
  text_->setY(made ? -12 : 0);
  if (!noTouch_) refreshTouchArea(true);
}

void ItemDisplay::dispose() {
  icon_->dispose();
  TouchButton::dispose();
}
