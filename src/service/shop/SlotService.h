#pragma once

#include "service/AbstractService.h"

/// The slot machine, which takes a ticket for each game.
class SlotService : public AbstractService {
 public:
  QString name() const override { return "slot"; }

  Changes play() { return changeOnce("play"); }
};
