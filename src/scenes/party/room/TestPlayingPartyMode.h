#pragma once

#include "model/guest/Guest.h"
#include "model/guest/PartyGuest.h"

/// A party that developers set up to try its script.
class TestPlayingPartyMode {
 public:
  // To come.
  static inline int partyNameId = 0;
  static std::vector<Ref<Guest>> createGuest() { return {}; }
  static std::vector<Ref<PartyGuest>> createPartyGuests() { return {}; }
};
