#include "service/shop/MedalShopService.h"

Future<Ref<MedalShop>> MedalShopService::getMedalShop() {
  return ask<Ref<MedalShop>>("getMedalShop");
}

MedalShopService::Changes MedalShopService::buy(const Ref<ShopItem>& shopItem) {
  auto isPaid = [](const ChangeValues& changes) { return changes.medal.add < 0; };
  return changeOnce(isPaid, "buy", shopItem->index, shopItem->itemInfoId);
}
