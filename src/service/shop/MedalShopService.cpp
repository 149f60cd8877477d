#include "service/shop/MedalShopService.h"

Future<Ref<MedalShop>> MedalShopService::getMedalShop() {
  return ask<Ref<MedalShop>>("getMedalShop");
}

MedalShopService::Changes MedalShopService::buy(const Ref<ShopItem>& shopItem) {
  return changeOnce("buy", shopItem->index, shopItem->itemInfoId);
}
