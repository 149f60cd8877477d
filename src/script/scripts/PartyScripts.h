#pragma once

#include <array>

#include "model/guest/PartyData.h"
#include "model/player/PerPlayer.h"
#include "script/Script.h"

/// The creature comes back from a party.
class PartyScripts {
 public:
  PartyScripts() = delete;

  // The party room leaves these for the home, and the return clears them.
  static inline PerPlayer<bool> needRunReturnScript;
  static Ref<PartyResult>& lastPartyResult();
  static inline PerPlayer<std::array<int, 3>> lastSatisfied;  // of each guest

  static Ref<Script> createReturnScript();
};
