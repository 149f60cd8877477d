/*
 * Takes a purchase from the first question to its outcome. A product that can be bought is
 * confirmed in practice mode, then paid for, where an inquiry about an earlier purchase may go
 * first. A failure that is neither a cancellation nor a deferral starts a late inquiry at the
 * store, for which the caller's future doesn't wait.
 */
#include "helper/shop/VipShopHelper.h"

#include <algorithm>

#include "async/Futures.h"
#include "helper/shop/PurchaseHelper.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "model/shop/PurchaseEvent.h"
#include "platform/base/App.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/purchase/AbstractPurchaseService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/time/GameClock.h"

namespace {

void inquireAfterFailure() {
  constexpr double Wait = 10;
  // Asked here so that no message promises an inquiry that can't be made, and again after the
  // wait, during which another one may have started.
  if (!PurchaseHelper::canRestore()) return;
  Toast::show("購入状況を問い合わせています。しばらくお待ちください。", Wait);
  // The amount is noted before the wait. If it was 100 and a newer record brings 600 meanwhile,
  // the inquiry itself may report no change, yet 600 > 100 shows that the money came.
  Futures::delayed(Wait).then(app(), [before = UserData::viewer()->purchasedKmoney] {
    if (!PurchaseHelper::canRestore()) return;
    $purchase().restore().then(
        app(),
        [before](const Ref<ChangeValues>& changes) {
          // It may have come with the record before.
          changes->kmoney.isChanged() || UserData::viewer()->purchasedKmoney > before
              ? Toast::show("購入したKマネーが反映されました", 5)
              : Toast::show("問い合わせ完了", 3);
          PurchaseHelper::checkRemoveAd();
        },
        [] {});
  });
}

/// What an earlier purchase has brought without an answer is told first, and by itself.
Future<Ref<ChangeValues>> restoreAndBuy(const Ref<PurchaseShopItem>& item) {
  auto buy = [item] { return $purchase().buy(item); };
  if (!UserDataService::deeds->missedAnswer || !PurchaseHelper::canRestore()) return buy();
  // A failed inquiry is turned into a null result, so that the purchase goes ahead all the same.
  return PurchaseHelper::restore(false)
      .recover(app(), [] { return Ref<ChangeValues>(); })
      .chain(app(), buy);
}

Future<Ref<ChangeValues>> pay(const Ref<PurchaseShopItem>& item) {
  return HandleFutureUtil::syncNoTimeout(restoreAndBuy(item))
      .then(
          app(),
          [item] {
            TamveloDialog::showAlert("", item->productName + "を購入しました。");
            PurchaseHelper::checkRemoveAd();
          },
          [](const Error& error) {
            // After a cancellation or a deferral no inquiry follows.
            if (!VipShopHelper::isCancel(error) && !VipShopHelper::isDeffered(error)) {
              inquireAfterFailure();
            }
          });
}

}  // namespace

std::vector<Ref<PurchaseShopItem>> VipShopHelper::getBuyablePack(const Products& products) {
  auto packs = products.items;
  // The time is taken once, so that all packs are judged at the same moment.
  std::erase_if(packs, [now = GameClock::now()](const Ref<PurchaseShopItem>& item) {
    return !item->isPack() || !item->buyable() || !item->isDuring(now);
  });
  // The highest priority comes first; equal ones keep the order of the product list.
  std::ranges::stable_sort(packs, std::greater(), [](const auto& pack) { return pack->priority; });
  return packs;
}

Future<Ref<ChangeValues>> VipShopHelper::purchaseNativeItem(const Ref<PurchaseShopItem>& item) {
  if (!item->buyable()) {
    return TamveloDialog::showAlert("", item->productName + "はもう購入できません。")
        .chain(app(), [] { return Ref<ChangeValues>(); });
  }
  if (!$purchase().isPractice()) return pay(item);
  // No store says so before he buys.
  return TamveloDialog::showQuestionDialog(
             "", "これは練習です。お金はかかりません。\n" + item->productName + "を購入しますか？",
             "購入する", "キャンセル")
      .chain(app(), [item](bool yes) {
        // A refusal ends as an error, which sets it apart from the null for a product no longer
        // sold. It doesn't pass through `pay`, so no inquiry follows.
        return yes ? pay(item) : Futures::error<Ref<ChangeValues>>(Error("cancelled"));
      });
}

// An error that carries no purchase event is neither cancelled nor deferred, and so leads `pay` to
// inquire.
bool VipShopHelper::isCancel(const Error& error) {
  auto event = PurchaseEvent::in(error);
  return event && event->isCancel();
}

bool VipShopHelper::isDeffered(const Error& error) {
  auto event = PurchaseEvent::in(error);
  return event && event->isDeffered();
}
