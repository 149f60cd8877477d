/*
 * Answers with the kept shop list or fetches it, and sends purchases for K-money to the service. A
 * successful purchase ends with the same banner check as one at the store.
 */
#include "helper/shop/VipShopUtil.h"

#include "async/Futures.h"
#include "helper/shop/PurchaseHelper.h"
#include "platform/base/App.h"
#include "scenes/shop/ShopHelper.h"
#include "service/Services.h"
#include "service/shop/VipShopService.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"

Future<Ref<VipShop>> VipShopUtil::getVipShop() {
  // Only the finished list is kept, so calls made while a fetch is running each start their own.
  if (*vipShop_) return Futures::success(*vipShop_);
  return $vipShop().getVipShop().then(
      app(), [](const Ref<VipShop>& shop) { *vipShop_ = shop; }, [] {});
}

Future<> VipShopUtil::buy(const Ref<VipShopItem>& item) {
  return BusyWait::during($vipShop().buy(item), ShopHelper::BusySeconds)
      .then(
          app(),
          [item] {
            Toast::show(item->productName + "を購入しました", 2);
            PurchaseHelper::checkRemoveAd();
          },
          [](const Error& error) {
            DisplayErrorUtil::show(error);
            Toast::show("購入に失敗しました", 6);
          })
      .withoutValue();
}
