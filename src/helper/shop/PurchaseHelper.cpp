/*
 * Fetches the store's product list, keeps it, and uses each request for it as an occasion to ask
 * after uncredited purchases. A kept list is answered at once; otherwise callers share the fetch
 * that is under way. A successful inquiry leads on to the check of the ad banners.
 */
#include "helper/shop/PurchaseHelper.h"

#include <algorithm>

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "model/PerRun.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "service/Services.h"
#include "service/analytics/Analytics.h"
#include "service/purchase/AbstractPurchaseService.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"

namespace {

PerProgram<Ref<Products>> knownProducts;
PerRun<Future<Ref<Products>>> productsFetch;

/// By `num`, but for the first single piece: that is the one which removes the ads, and goes last.
void sortProductItems(std::vector<Ref<PurchaseShopItem>>& items) {
  // Nums of 5, 1, 3, 1 are rotated to 5, 3, 1, 1 with the first single piece last, and the sort
  // then covers only what stands before it: 1, 3, 5, 1. Without a single piece everything is
  // sorted.
  auto num = [](const Ref<PurchaseShopItem>& item) { return item->num; };
  auto end = std::ranges::find(items, 1, num);
  if (end != items.end()) end = std::rotate(end, end + 1, items.end());
  std::ranges::stable_sort(items.begin(), end, {}, num);
}

}  // namespace

Future<Ref<Products>> PurchaseHelper::getProducts(Notices notices) {
  bool tells = notices == Notices::All;
  auto keepAndRestore = [tells](const Ref<Products>& products) {
    knownProducts = products;
    // Nobody waits for this inquiry; the products are handed on at once.
    if (canRestore()) restore(tells);
    return products;
  };
  if (knownProducts) return Futures::success(keepAndRestore(knownProducts));
  // A success fills `knownProducts`, so a completed fetch that is met here has failed and is
  // replaced by a new one.
  if (!*productsFetch || productsFetch->core()->isCompleted()) {
    *productsFetch =
        HandleFutureUtil::syncNoTimeout($purchase().getProducts(), /*showLoadingIcon=*/false, tells)
            .chain(app(), [keepAndRestore](const Ref<Products>& products) {
              sortProductItems(products->items);
              return keepAndRestore(products);
            });
  }
  return *productsFetch;
}

Ref<Products> PurchaseHelper::getProductsSoon() {
  return knownProducts;
}

bool PurchaseHelper::canRestore() {
  return $purchase().isRestoreSupported() && !$purchase().isRestoring();
}

// It doesn't check `canRestore` itself; callers do so first.
Future<Ref<ChangeValues>> PurchaseHelper::restore(bool showMessage) {
  if (showMessage) Toast::show("購入状況を問い合わせています", 3);
  return $purchase().restore().then(
      app(),
      [showMessage](const Ref<ChangeValues>& changes) {
        // Credited money is told even when `showMessage` is off.
        if (changes->kmoney.isChanged()) {
          Toast::show("購入したKマネーが反映されました", 5);
          Analytics::logGetKmoney(changes->kmoney.add, "課金");
        } else if (showMessage) {
          Toast::show("問い合わせ完了", 3);
        }
        checkRemoveAd();
      },
      [] {});
}

void PurchaseHelper::checkRemoveAd() {
  Futures::delayed(0.1).then(app(), [] {
    // Read only after the delay, when there may be no player.
    const auto& player = UserData::viewer();
    if (player && player->isEnableHideAd()) AdBannerManager::instance().hideAllAd();
  });
}
