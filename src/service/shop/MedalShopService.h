#pragma once

#include "model/shop/MedalShop.h"
#include "service/AbstractService.h"

/// The castle that gives items for big medals. Nothing is kept here.
class MedalShopService : public AbstractService {
 public:
  QString name() const override { return "medalShop"; }

  Future<Ref<MedalShop>> getMedalShop();
  Changes buy(const Ref<ShopItem>& shopItem);
};
