#pragma once

#include "service/AbstractService.h"

/// Who has visited the player's room.
class VisitorHistoryService : public AbstractService {
 public:
  QString name() const override { return "visitorHistory"; }
};
