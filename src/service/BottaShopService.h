/*
 * Gives only its address part; the rest comes from AbstractService.
 */
#pragma once

#include "service/AbstractService.h"

/// The material lottery.
class BottaShopService : public AbstractService {
 public:
  QString name() const override { return "bottaShop"; }
};
