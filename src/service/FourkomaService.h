#pragma once

#include "service/AbstractService.h"

/// The comic strips.
class FourkomaService : public AbstractService {
 public:
  QString name() const override { return "fourkoma"; }
};
