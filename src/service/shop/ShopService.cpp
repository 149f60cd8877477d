#include "service/shop/ShopService.h"

#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "quorbi/model/Errors.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"

void ShopService::setServices(Services* services) {
  AbstractService::setServices(services);
  services->userDataService->sigRefillShop.add(this, &ShopService::replaceShop);
}

template <class T>
Future<T> ShopService::handleShopError(const RemoteCall<T>& remote) {
  return remote.template onRefusal<Ref<Shop>>({Errors::SHOP_ITEM_CHANGED},
                                              [this](const Ref<Shop>& shop) {
                                                if (shop) replaceShop(shop);
                                              });
}

void ShopService::replaceShop(const Ref<Shop>& shop) {
  *shop_ = shop;
  sigShopItemChanged.dispatch(shop);
}

Future<Ref<Shop>> ShopService::getShop() {
  return fetch().apply([this](const Ref<Shop>& shop) { *shop_ = shop; });
}

RemoteCall<Ref<Shop>> ShopService::fetch() {
  return upToDate([this] { return ask<Ref<Shop>>("getShop"); });
}

AnyFuture ShopService::catchUpToo() {
  if (!*shop_) return {};
  return fetch().apply([this](const Ref<Shop>& now) {
    const Ref<Shop>& known = *shop_;  // a ticket may have brought another one meanwhile
    if (!known || known->refreshDate != now->refreshDate) return replaceShop(now);
    const QJsonValue before = Json::write(known);
    known->catchUpWith(*now);
    if (Json::write(known) != before) sigShopItemChanged.dispatch(known);
  });
}

Future<Ref<Shop>> ShopService::refresh() {
  return handleShopError(
      once<Ref<Shop>>("refresh").apply([this](const Ref<Shop>& shop) { replaceShop(shop); }));
}

ShopService::Changes ShopService::buy(const Ref<ShopItem>& shopItem, bool withEquip) {
  auto store = [shopItem, withEquip](const Ref<ChangeValues>& changes) {
    shopItem->num = 0;
    if (changes->kmoney.isChanged()) Analytics::logBuyKmoneyItem(*shopItem);
    if (withEquip) wear(*shopItem);
  };
  return handleShopError(
      changeOnce("buy", shopItem->index, shopItem->itemInfoId, withEquip).apply(store));
}

void ShopService::wear(const ShopItem& bought) {
  auto equipment = bought.itemInfo().as<ItemInfoEquipment>();
  if (!equipment || equipment->needLv > player().level) return;
  player().equipments.equip(*equipment);
  $userData().equip(equipment);
}

Future<Ref<ShopItem>> ShopService::hold(const Ref<ShopItem>& shopItem) {
  if (!*shop_) return getShop().chain(this, [this, shopItem] { return hold(shopItem); });
  auto store = [this, shopItem](const Ref<ShopItem>& held) { putAside(*shopItem, held); };
  return handleShopError(
      once<Ref<ShopItem>>("hold", shopItem->index, shopItem->itemInfoId).apply(store));
}

void ShopService::putAside(ShopItem& chosen, const Ref<ShopItem>& held) {
  Shop& shop = **shop_;
  Ref<ShopItem> before = std::exchange(shop.holdItem, held);
  if (before) {
    before->index = chosen.index;
  } else {
    chosen.num = 0;
  }
  // The chosen entry may be that of a shop which was fetched before this one.
  for (Ref<ShopItem>& slot : shop.items) {
    if (slot->index != chosen.index) continue;
    if (before) {
      slot = before;
    } else {
      slot->num = 0;
    }
  }
}
