#pragma once

#include "service/AbstractService.h"

/// Buys K-money and packs. Each system has a store of its own, and a variant of this for it.
class AbstractPurchaseService : public AbstractService {
 public:
  QString name() const override { return "purchase3"; }

 protected:
  bool isSecret(const JsonRpcRequest&) const override { return true; }
};
