#pragma once

#include "model/shop/VipShop.h"
#include "service/AbstractService.h"

/// The shop that sells for K-money. Nothing is kept here.
class VipShopService : public AbstractService {
 public:
  QString name() const override { return "vipShop2"; }

  Future<Ref<VipShop>> getVipShop();
  Changes buy(const Ref<ShopItem>& shopItem);
};
