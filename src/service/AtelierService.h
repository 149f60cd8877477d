#pragma once

#include "service/AbstractService.h"

/// Making things from materials.
class AtelierService : public AbstractService {
 public:
  QString name() const override { return "atelier"; }
};
