#pragma once

#include "service/AbstractService.h"

/// What has happened between the player and others.
class HistoryService : public AbstractService {
 public:
  QString name() const override { return "history"; }
};
