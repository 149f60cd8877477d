#include "scenes/shop/AbstractShopInfoPanel.h"

#include "async/Tween.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"

namespace {

void setTouchable(Container& parent, bool touchable) {
  for (const Ref<Node>& child : parent.children()) {
    bool on = touchable && child->visible();
    if (auto button = child.as<TmButton>()) {
      on && button->isEnabled() ? button->refreshTouchArea() : button->removeTouchArea();
    } else if (auto icon = child.as<TouchButton>()) {
      on ? icon->refreshTouchArea() : icon->removeTouchArea();
    } else if (auto group = child.as<Container>()) {
      setTouchable(*group, on);
    }
  }
}

}  // namespace

void AbstractShopInfoPanel::setView(const Ref<View>& view) {
  view_ = view;
  setX(HIDDEN_X);
  btnBuy_ = view->find<TmButton>("btnBuy");
  tfAlert_ = view->find<Text>("tfAlert");
  ftfExplain_ = view->find<Text>("ftfExplain");
  itemIcon_ =
      view->find<Container>("iconPlace")->addChild(make<ItemIconButton>(Ref<ItemInfo>(), 140));
  itemIcon_->setName("itemIcon");
  itemIcon_->sigTouch.add(this, [this] { sigTouchItemIcon.dispatch(itemIcon_->itemInfo()); });
  view->find<TmButton>("btnClose")->sigTouch.add(this, [this] { close(); });
  TouchManager::sigUp.add(this, [this] {
    if (closesOnStageTap && isOnStage() && x() >= 0) close();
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

void AbstractShopInfoPanel::open() {
  if (std::exchange(isOpen_, true)) return;
  if (!view_->parent()) addChild(view_);
  slideTo(0, &AbstractShopInfoPanel::onOpened);
  sigOpen.dispatch();
}

void AbstractShopInfoPanel::onOpened() {
  refreshTouchArea();
  sigOpened.dispatch();
}

void AbstractShopInfoPanel::close(bool immediately) {
  if (std::exchange(isOpen_, false)) {
    slideTo(HIDDEN_X, &AbstractShopInfoPanel::onClosed);
    sigClose.dispatch();
  }
  if (!immediately || !slide_) return;
  std::exchange(slide_, nullptr)->stop();
  setX(HIDDEN_X);
  onClosed();
}

void AbstractShopInfoPanel::onClosed() {
  view_->removeFromParent();
  sigClosed.dispatch();
}

void AbstractShopInfoPanel::slideTo(double x, void (AbstractShopInfoPanel::*onArrival)()) {
  if (slide_) slide_->stop();
  slide_ = Tween::to(this, 0.2, {.x = x}, Ease::QuadOut);
  slide_->done().then(this, [this, onArrival] {
    slide_ = nullptr;
    (this->*onArrival)();
  });
  refreshTouchArea();
}

void AbstractShopInfoPanel::refreshTouchArea() {
  setTouchable(*view_, isOpen_ && !slide_);
}

void AbstractShopInfoPanel::dropCallbacks() {
  slide_ = nullptr;
  if (view_ && !view_->parent()) view_->dispose();
  Container::dropCallbacks();
}
