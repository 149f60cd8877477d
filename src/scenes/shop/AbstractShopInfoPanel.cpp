/*
 * Binds the parts that the shop panels share to one view, fills them from an item and switches the
 * touch areas of the buttons inside. A subclass passes its view to setView before anything else,
 * since showItem, refreshTouchArea and setTouchable go through view_, and showItem through
 * itemIcon_ too.
 */
#include "scenes/shop/AbstractShopInfoPanel.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"

namespace {

void setTouchableInside(Container& parent, bool touchable) {
  for (const Ref<Node>& child : parent.children()) {
    // The result is passed down, so a visible button in a hidden group loses its touch area too.
    bool on = touchable && child->visible();
    if (auto button = child.as<TmButton>()) {
      on && button->isEnabled() ? button->refreshTouchArea() : button->removeTouchArea();
    } else if (auto icon = child.as<TouchButton>()) {
      on ? icon->refreshTouchArea() : icon->removeTouchArea();
    } else if (auto group = child.as<Container>()) {
      setTouchableInside(*group, on);
    }
  }
}

}  // namespace

void AbstractShopInfoPanel::setView(const Ref<View>& view) {
  view_ = view;
  setMoved(view.get());
  btnBuy_ = view->find<TmButton>("btnBuy");
  tfAlert_ = view->find<Text>("tfAlert");
  ftfExplain_ = view->find<Text>("ftfExplain");
  itemIcon_ =
      view->find<Container>("iconPlace")->addChild(make<ItemIconButton>(Ref<ItemInfo>(), 140));
  itemIcon_->setName("itemIcon");
  // Reads the item at the moment of the touch, so the signal carries the one now shown.
  itemIcon_->sigTouch.add(this, [this] { sigTouchItemIcon.dispatch(itemIcon_->itemInfo()); });
  view->find<TmButton>("btnClose")->sigTouch.add(this, [this] { close(); });
  TouchManager::sigUp.add(this, [this] {
    // A tap while the panel slides or is off the stage does nothing.
    if (closesOnStageTap && isOnStage() && isAtRest()) close();
  });
}

void AbstractShopInfoPanel::showItem(const Ref<ItemInfo>& info) {
  auto equipment = info.as<ItemInfoEquipment>();
  view_->find<Text>("ftfName")->setText(info->name);
  view_->find<Text>("tfType")->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->find<Text>("tfNum")->setText(QString::number(ItemInfoUtil::getHaveItemNum(*info)));
  view_->find<Text>("tfLevel")->setText(equipment ? QString::number(equipment->needLv) : "-");
  itemIcon_->replaceItem(info);
}

void AbstractShopInfoPanel::refreshTouchArea() {
  setTouchable(isAtRest());
}

void AbstractShopInfoPanel::setTouchable(bool touchable) {
  setTouchableInside(*view_, touchable);
}

void AbstractShopInfoPanel::dropCallbacks() {
  // A view without a parent is not reached through the tree, so it is disposed of here.
  if (view_ && !view_->parent()) view_->dispose();
  Container::dropCallbacks();
}
