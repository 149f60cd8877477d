#pragma once

#include "model/shop/Shop.h"
#include "service/AbstractService.h"

/// The town's shop, whose line-up the server chooses for each player and day.
///
/// The service keeps the last shop and hands out that very object: a screen that holds it sees what
/// buying and holding do to it. When another one takes its place, `sigShopItemChanged` brings that.
class ShopService : public AbstractService {
 public:
  QString name() const override { return "shop"; }
  void setServices(Services* services) override;

  Future<Ref<Shop>> getShop();
  /// The entry is sold out afterwards. `withEquip` puts it on at once, if the creature can wear it.
  Changes buy(const Ref<ShopItem>& shopItem, bool withEquip = false);
  /// Puts the entry aside, and brings it as the held item. The one held before takes its slot.
  Future<Ref<ShopItem>> hold(const Ref<ShopItem>& shopItem);
  /// A new line-up for a shop that is sold out.
  Future<Ref<Shop>> refresh();

  /// After `refresh`, after a shuffle ticket, and before the caller hears that his call was refused
  /// because the line-up has changed. With the same shop when another device has bought or put
  /// aside something of it.
  Signal<const Ref<Shop>&> sigShopItemChanged;

 protected:
  AnyFuture catchUpToo() override;

 private:
  RemoteCall<Ref<Shop>> fetch();
  template <class T>
  Future<T> handleShopError(const RemoteCall<T>& remote);
  void replaceShop(const Ref<Shop>& shop);
  static void wear(const ShopItem& bought);
  void putAside(ShopItem& chosen, const Ref<ShopItem>& held);

  PerPlayer<Ref<Shop>> shop_;
};
