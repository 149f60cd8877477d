/*
 * Gives `AbstractService` the name `slot` and adds no calls itself.
 */
#pragma once

#include "service/AbstractService.h"

/// The slot machine.
class SlotService : public AbstractService {
 public:
  QString name() const override { return "slot"; }
};
