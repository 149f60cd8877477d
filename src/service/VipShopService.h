#pragma once

#include "service/AbstractService.h"

/// The shop that takes K-money.
class VipShopService : public AbstractService {
 public:
  QString name() const override { return "vipShop2"; }
};
