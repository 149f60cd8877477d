#pragma once

#include "service/AbstractService.h"

/// The shop that takes medals.
class MedalShopService : public AbstractService {
 public:
  QString name() const override { return "medalShop"; }
};
