#pragma once

#include "service/AbstractService.h"

/// The shop in town, with other goods every day.
class ShopService : public AbstractService {
 public:
  QString name() const override { return "shop"; }
};
