#pragma once

#include <vector>

#include "model/UserData.h"
#include "model/guest/PartyGuest.h"

/// What the screens ask about the party that is on.
class PartyHelper {
 public:
  PartyHelper() = delete;

  static bool isUnlockParty() { return UserData::viewer()->level >= 15; }

  using Guests = std::vector<Ref<PartyGuest>>;

  /// In the order of their places; empty when there is no party.
  static Guests getPlayingPartyGuestsAsPartyGuest() { return {}; }  // To come.
};
