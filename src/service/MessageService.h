#pragma once

#include "service/AbstractService.h"

/// Messages between players, and presents that come with them.
class MessageService : public AbstractService {
 public:
  QString name() const override { return "message"; }
};
