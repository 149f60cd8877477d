#pragma once

#include "service/AbstractService.h"

/// Guests who stay in the player's room, and parties for them.
class PartyService : public AbstractService {
 public:
  QString name() const override { return "party"; }
};
