#pragma once

#include <functional>
#include <vector>

#include "model/guest/PartyGuest.h"

/// What the screens ask about the party that is on.
class PartyHelper {
 public:
  PartyHelper() = delete;

  using Guests = std::vector<Ref<PartyGuest>>;

  /// In the order of their places; empty when there is no party.
  static Guests getPlayingPartyGuestsAsPartyGuest() { return guests_ ? guests_() : Guests(); }
  /// Whoever knows the parties answers from now on.
  static void setGuests(std::function<Guests()> guests) { guests_ = std::move(guests); }

 private:
  static inline std::function<Guests()> guests_;
};
