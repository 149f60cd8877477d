/*
 * Asks in a modal window whether to use an item, and answers through a future that waits for the
 * use or the cancel button. `showCounts` works out numbers and buttons from what the player owns
 * at that moment, first in `show` and again in `onReturn`, when the scene is active again after
 * `openShop`.
 */
#include "ui/item/ConfirmUseItemWin.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/sound/XSoundManager.h"

Future<bool> ConfirmUseItemWin::show(const Ref<ItemInfo>& info, int useNum,
                                     const Ref<Container>& container, double offsetX) {
  auto window = make<ConfirmUseItemWin>();
  window->useNum_ = useNum;
  window->tfTitle->setText(info->name + "を使いますか？");
  window->icon_ = $(ItemIcon::create(Item::create(info->id, 1))).pos(298, 74).addTo(window);
  window->showCounts();
  window->btnPurchase->sigTouch.add(window.get(), &ConfirmUseItemWin::openShop);
  return ModalLayer::open(container, window, {.offsetX = offsetX})
      ->ask(*window->btnUse, *window->btnCancel);
}

void ConfirmUseItemWin::showCounts() {
  const ItemInfo& info = *icon_->itemInfo();
  int owned = ItemInfoUtil::getHaveItemNum(info);
  tfBefore->setText(QString::number(owned) + "個");
  tfAfter->setText(QString::number(owned - useNum_) + "個");
  bool isShort = owned < useNum_;
  bool isSold =
      info.id >= ItemInfoFushigi::ID_SHUFFLE_TICKET && info.id <= ItemInfoFushigi::ID_HAPPY_FLOWER;
  tfAlert->setVisible(isShort);
  btnPurchase->setVisible(isShort && isSold);
  // With too few of an item in the sold range, the purchase button takes this one's place; with
  // too few of another item, this one stays but is disabled.
  btnUse->setVisible(!isShort || !isSold);
  btnUse->setEnabled(!isShort);
}

void ConfirmUseItemWin::openShop() {
  music_ = XSoundManager::currentBgm();
  // Asked for before the transit, while the running scene is still the one with this window.
  Director::runningScene()->sigSceneActive.addOnce(this, &ConfirmUseItemWin::onReturn);
  TransitSceneUtil::transitVipshopScene();
}

void ConfirmUseItemWin::onReturn() {
  if (music_) XSoundManager::playBgm(music_);
  showCounts();
}

void ConfirmUseItemWin::dispose() {
  if (icon_) icon_->dispose();
  ViewOf::dispose();
}
