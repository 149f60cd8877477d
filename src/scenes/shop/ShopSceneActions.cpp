// What the daily shop's buttons ask of the server, and what the player sees of the answers.

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientStatus.h"
#include "platform/time/Clock.h"
#include "quorbi/model/Errors.h"
#include "scenes/shop/AutoEquipPanel.h"
#include "scenes/shop/ExplainShopLevelTask.h"
#include "scenes/shop/NewShopInfoPanel.h"
#include "scenes/shop/RefreshShopTask.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/shop/ShopSceneView.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "service/shop/ShopService.h"
#include "task/FutureTaskExecutor.h"
#include "task/levelup/ShopLevelupTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/GetItemWindow.h"
#include "ui/level/ShopLevelComponent.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// Changes this one cell by hand, without rebuilding the page.
void showAsSold(ItemIconButton& cell) {
  cell.soldOut();
  cell.icon()->setIsNew(false);
  cell.icon()->removeNum();
}

}  // namespace

// The shelves change only after the player has closed the message, and only for the server's word
// that the items changed. The code is compared together with the kind, so an equal number from
// another kind of error doesn't count.
void ShopScene::showRefusal(const Error& error) {
  Future<> told = DisplayErrorUtil::show(error);
  if (error.kind != Error::Kind::Server || error.code != Errors::SHOP_ITEM_CHANGED) return;
  told.then(this, &ShopScene::showNewestShop);
}

// Closes the panel first, as its item may not be in the new line-up. showLineup() then sets shop_,
// which both refreshes after it read; the player stays on his page.
void ShopScene::showNewestShop() {
  infoPanel_->close();
  showLineup(newestShop_, curPage());
  refreshNewRankBg();
  refreshPremiumSlotOrFukidashi();
}

// Buying.

void ShopScene::buy() {
  // Slot and touched cell are caught before the call, since the selection may be another one when
  // the answer comes. checkRoomFor() has told the player itself, so the early return is silent.
  Ref<ShopItem> slot = selectedSlot();
  if (!ShopHelper::checkRoomFor(*slot)) return;
  BusyWait::during($shop().buy(slot, autoEquipPanel_->isOn()), ShopHelper::BusySeconds)
      .then(
          this,
          [this, slot, cell = lastTouchButton()](const Ref<ChangeValues>& changes) {
            onBought(*slot, *cell, *changes);
          },
          [this](const Error& error) {
            Toast::show("商品の購入に失敗しました", 5);
            showRefusal(error);
          });
}

void ShopScene::onBought(const ShopItem& slot, ItemIconButton& cell, const ChangeValues& changes) {
  // The player may have turned the page since he chose it.
  if (elementAs<ShopItem>(cell.itemData).get() == &slot) showAsSold(cell);
  infoPanel_->close();
  Toast::show(slot.itemInfo()->name + "を購入しました", 2);

  // A new level sets the gauge outright and queues its celebration; otherwise a newly collected
  // item just adds to it. The celebration is pushed before restockIfEmpty() can queue a refill,
  // and the explanation of levels comes after both.
  if (changes.shopLevel.isChanged()) {
    shopLevel_->setValue(changes);
    tasks_->push(make<ShopLevelupTask>(*this, changes.shopLevel.current));
  } else if (changes.collectedItems.isChanged()) {
    shopLevel_->addValue(changes);
  }
  restockIfEmpty();

  if (ClientStatus& status = ClientStatus::instance(); !status.getFlag(ClientFlagId::FIRST_BUY)) {
    status.setFlag(ClientFlagId::FIRST_BUY);
    status.save();
  }
  // Both become null, so that onPanelClose(), which would show the text again, passes them over.
  if (finger_) std::exchange(finger_, nullptr)->removeFromParent();
  if (tutorialText_) std::exchange(tutorialText_, nullptr)->removeFromParent();
  if (ExplainShopLevelTask::isDue()) tasks_->push(make<ExplainShopLevelTask>(*this));
}

// Putting aside.

void ShopScene::askToHold() {
  // Caught before the panel closes, because the answer to the question may come much later.
  Ref<ShopItem> slot = selectedSlot();
  if (slot->priceKmoney > 0) {
    TamveloDialog::showAlert("取り置きできません",
                             "プレミアム販売枠のアイテムは、取り置きすることができません。");
    return;
  }
  infoPanel_->close();
  // A question is needed only when an unsold item would be displaced; an empty or sold place is
  // taken at once.
  if (!shop_->holdItem || shop_->holdItem->soldOut()) return hold(slot);
  TamveloDialog::showQuestionDialog(
      "確認", "既に取り置き済みのアイテムがあります。取り置きアイテムを置き換えますか？")
      .then(this, [this, slot](bool yes) {
        if (yes) hold(slot);
      });
}

// flyToHoldSlot() starts from the touched cell, which shows the item only on the item's own page.
// With 8 cells a page, index 19 lies on page 19 / 8 = 2.
void ShopScene::hold(const Ref<ShopItem>& slot) {
  // Back to its page, if the player has turned it since.
  if (int page = selectedIndex() / BUTTON_NUM; page != curPage()) changeItems(datas(), page);
  // Stays in force through the call and the flight. Failure releases it here, success at the end
  // of flyToHoldSlot().
  TouchGuard::of(this).disableGlobalTab(true).enableTouchArea(false).enableStageTouchSignal(false);
  BusyWait::during($shop().hold(slot), ShopHelper::BusySeconds)
      .then(this, &ShopScene::flyToHoldSlot, [this](const Error& error) {
        TouchGuard::of(this).release();
        Toast::show("取り置きに失敗しました", 6);
        showRefusal(error);
      });
}

void ShopScene::flyToHoldSlot(const Ref<ShopItem>& held) {
  constexpr QPointF Slot = ShopSceneView::HOLD_ITEM_POS;
  constexpr double Height = 100;
  ItemIconButton& cell = *lastTouchButton();
  showAsSold(cell);
  // Height is added here and taken off the icon's y, so the icon starts exactly on the cell. The
  // landing point has the same Height added and so puts the icon right on the slot.
  QPointF from(cell.x(), cell.y() + Height);
  // A cell at (286, 476) gives from = (286, 576), gx = 100 and gy = (576 - 426) / 2 = 75. The
  // hypotenuse is 125, hence a flight of 0.25 seconds.
  double gx = (from.x() - Slot.x()) / 2, gy = (from.y() - (Slot.y() - Height)) / 2;
  double seconds = std::hypot(gx, gy) / 500;

  // It stands on the origin of its wrapper, so that it squats when that is squashed.
  Container* hopper = $(make<Container>()).pos(from.x(), from.y()).addTo(this).get();
  auto icon = $(make<ItemIcon>(held->itemInfo())).y(-Height).addTo(hopper);
  icon->setIsNew(!UserData::viewer()->isGot(*held->itemInfo()));
  auto squash = [hopper](double time, double scale) {
    return Tween::to(hopper, time, {.scaleY = scale})->done();
  };
  auto jump = [=, this] {
    squash(0.15, 1);
    Tween::curveTo(hopper, seconds, {gx, from.y() + gy - 50}, Slot + QPointF(0, Height))
        ->done()
        .chain(hopper, [=] { return squash(0.1, 0.8); })
        .then(hopper, [=] { squash(0.1, 1); });
    // The thing put aside before flies the other way: from.y() less Height is the cell's own y.
    // Without its touch area it can't be chosen on the way.
    if (holdItemButton_) {
      holdItemButton_->removeTouchArea();
      Tween::to(holdItemButton_.get(), seconds + 0.3, {.x = from.x(), .y = from.y() - Height},
                Ease::QuartOut);
    }
    // Moves nothing; it only measures the time until the next step. With a flight of 0.25 it lasts
    // 0.7 seconds, 0.15 longer than the old button's way back.
    return Tween::run(this, seconds + 0.3 + 0.15, [](double) {})->done();
  };
  // The flying copy goes away just as showLineup() draws the real button in its place. Touch is
  // released after that, and the check for empty shelves sees the new state.
  squash(0.2, 0.8).chain(this, jump).then(this, [this, hopper, held] {
    hopper->removeFromParent();
    showLineup(shop_, curPage());
    Toast::show(held->itemInfo()->name + "を取り置きしました", 2);
    TouchGuard::of(this).release();
    restockIfEmpty();
  });
}

// Other things on the shelves.

void ShopScene::askToShuffle() {
  int tickets = ItemInfoUtil::getHaveItemNum(*ItemInfoUtil::shuffleTicket());
  if (tickets > 0) {
    QString question =
        QString("シャッフルチケットを使って、\n商品を再入荷しますか？\n(チケット所持数:%1枚)")
            .arg(tickets);
    TamveloDialog::showQuestionDialog("シャッフルチケット使用", question)
        .then(this, [this](bool yes) {
          if (yes) shuffle();
        });
    return;
  }
  TamveloDialog::showQuestionDialog(
      "シャッフルチケット不足",
      "商品の入れ替えには、シャッフルチケットが必要です。1枚も所持していません。", "購入しに行く",
      "閉じる")
      .then(this, [](bool yes) {
        if (yes) TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/true);
      });
}

void ShopScene::shuffle() {
  // useFushigi() brings no shop itself. The result is newestShop_, which the sigShopItemChanged
  // handler must have set by then; it is read when the call is done, not when it starts.
  restock($userData()
              .useFushigi(ItemInfoUtil::shuffleTicket())
              .chain(this, [this] { return newestShop_; }))
      .then(
          this,
          [this] {
            // restock() has already put up the new shelves and shop_; these two parts are not in
            // showLineup().
            refreshNewRankBg();
            refreshPremiumSlotOrFukidashi();
          },
          [this](const Error& error) {
            Toast::show("商品の入れ替えに失敗しました", 6);
            showRefusal(error);
          });
}

Future<> ShopScene::restock(const Future<Ref<Shop>>& call) {
  TouchGuard::of(this).disableGlobalTab(true);
  infoPanel_->close(/*immediately=*/true);
  showShuffleEffect();
  auto end = [this] {
    removeShuffleEffect();
    TouchGuard::of(this).release();
  };
  // A failure ends the effect at once, without the wait. Success goes through the chain below, so
  // end() runs once on either way.
  call.then(this, nullptr, end);
  return call.chain(this, [this, end, start = Clock::date()](const Ref<Shop>& shop) {
    // A call of 1 second leaves 1.5 to wait; one of 4 seconds gives -1.5 and so 0.1. The upper
    // bound matters when the device's clock is set back meanwhile: the wait still isn't longer
    // than 2.5.
    double left = std::min(2.5, 2.5 - start.msecsTo(Clock::date()) / 1000.);
    return Futures::delayed(left < 0 ? 0.1 : left).chain(this, [this, end, shop] {
      end();
      showLineup(shop);
    });
  });
}

// Goes through the queue, so that a level-up pushed earlier is shown before the refill.
void ShopScene::restockIfEmpty() {
  if (shop_->soldOut()) tasks_->push(make<RefreshShopTask>(*this));
}

// Tolmi for a video.

void ShopScene::watchVideo() {
  if (!UserData::viewer()->isAvailableFreeTolmi()) {
    TamveloDialog::showAlert("エラー", "利用できません。");
    return;
  }
  // A tap during the video must not close the panel. Each way on sets this back: here without a
  // reward, in showFreeTolmi() with one.
  infoPanel_->closesOnStageTap = false;
  AdVideoUtil::playIncentiveAd().then(this, [this](const PlayResult& result) {
    if (!result.rewarded) {
      infoPanel_->closesOnStageTap = true;
      return;
    }
    Analytics::logAdReward("SHOP_FREE_TOLMI");
    // The claim is made in the capture, so it starts as soon as the reward is known, while the
    // window waits for the ad to close. The delay of 0 lets the closing handler return first.
    result.onCloseAd.then(this, [this, claim = $userData().freeTolmi()] {
      delay(this, 0, [this, claim] { showFreeTolmi(claim); });
    });
  });
}

void ShopScene::showFreeTolmi(const Future<Ref<ChangeValues>>& claim) {
  infoPanel_->hideVideoAdFukidashi();
  auto show = [this](const Ref<ChangeValues>& changes) {
    TouchGuard::of(this).enableTouchArea(false);
    return GetItemWindow::show(this, Master::getItemInfoById(ItemInfoInternal::ID_TOLMI),
                               changes->tolmi.add);
  };
  auto goOn = [this] {
    TouchGuard::of(this).release();
    infoPanel_->closesOnStageTap = true;
    infoPanel_->refreshBuyButtonEnable();
  };
  // goOn stands for success and failure alike, so touch and panel come back either way. The buy
  // button is checked again because the new tolmi may now be enough.
  HandleFutureUtil::syncNormal(claim).chain(this, show).then(this, goOn, goOn);
}
