#include "service/shop/VipShopService.h"

#include "service/analytics/Analytics.h"

Future<Ref<VipShop>> VipShopService::getVipShop() {
  return ask<Ref<VipShop>>("getVipShop");
}

VipShopService::Changes VipShopService::buy(const Ref<ShopItem>& shopItem) {
  return changeOnce("buy", shopItem->index, shopItem->itemInfoId)
      .apply([shopItem](const Ref<ChangeValues>& changes) {
        if (changes->kmoney.isChanged()) Analytics::logBuyKmoneyItem(*shopItem);
      });
}
