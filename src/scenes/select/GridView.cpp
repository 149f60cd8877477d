/*
 * Fills the name and the large picture of a grid's panel, and creates that picture when `itemIcon`
 * is first called.
 */
#include "scenes/select/GridView.h"

void GridParts::showItem(const Ref<ItemInfo>& item) {
  // This has to come first, because `itemIcon` creates `nothingChosen_`, which the next line uses.
  itemIcon().replaceItem(item);
  nothingChosen_->setVisible(!item);
  ftfName->setText(item ? item->name : QString());
  if (item) return;
  for (const Ref<Node>& child : info->children()) {
    auto text = child.as<Text>();
    if (text && !text->name().isEmpty()) text->setText({});
  }
}

Signal<TouchButton*>& GridParts::sigTouchItemIcon() {
  itemIcon().setEnabledNoRefresh(true);
  itemIcon().refreshTouchArea();
  return itemIcon().sigTouch;
}

ItemIconButton& GridParts::itemIcon() {
  if (!itemIcon_) {
    itemIcon_ = make<ItemIconButton>(Ref<ItemInfo>(), itemIconSize);
    // Centres the picture in a width of 160: a size of 120 gives 20.
    itemIcon_->setX((160 - itemIconSize) / 2.);
    itemIcon_->setName("itemIcon");
    itemIcon_->setEnabledNoRefresh(false);
    iconPlace_->addChild(itemIcon_);
    nothingChosen_ = itemIcon_->addChild(Art::make("ui/item/cell.svg#nothingChosen"));
    nothingChosen_->setScale(itemIconSize / 100.);
  }
  return *itemIcon_;
}
