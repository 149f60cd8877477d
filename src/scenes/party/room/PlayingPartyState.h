#pragma once

#include <array>

#include "model/player/PerPlayer.h"
#include "platform/base/Object.h"

/// How far one guest of the running party has come.
class PlayingPartyCharaState : public Object {
 public:
  bool appeared = false;   // he stands at his place
  bool countuped = false;  // his experience has been shown, and his presents count as given
};

/// What the player has seen of the running party. It outlives the room, so that nothing plays twice
/// when he comes back.
class PlayingPartyState {
 public:
  static constexpr int GuestNum = 3;

  static PlayingPartyState& instance() {
    static auto* state = new PerPlayer<PlayingPartyState>;
    return **state;
  }
  /// For a new party. What still plays of the last one doesn't reach it.
  static void reset() { instance() = {}; }

  std::array<Ref<PlayingPartyCharaState>, GuestNum> guestStates{make<PlayingPartyCharaState>(),
                                                                make<PlayingPartyCharaState>(),
                                                                make<PlayingPartyCharaState>()};
};
