#pragma once

#include "service/AbstractRestService.h"

/// Fetches the tables of what exists in the world.
class MasterService : public AbstractRestService {
 public:
  QString name() const override { return "master"; }
};
