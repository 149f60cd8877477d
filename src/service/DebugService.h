#pragma once

#include "service/AbstractService.h"

/// What developers change on the server to try things out.
class DebugService : public AbstractService {
 public:
  QString name() const override { return "debug"; }
};
