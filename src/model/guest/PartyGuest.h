#pragma once

#include "platform/base/Record.h"

/// A guest at the player's party.
class PartyGuest : public Object {
 public:
  int satisfied = 0;  // the more, the happier
  FIELDS(satisfied)
};
