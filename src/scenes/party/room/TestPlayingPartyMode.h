#pragma once

#include "platform/art/View.h"
#include "scenes/party/room/PartyRoomMode.h"

/// A party that developers set up to look at its guests. A tap brings the menu up, and the room's
/// close button ends the test.
class TestPlayingPartyMode : public ViewOf<TestPlayingPartyMode>, public PartyRoomMode {
 public:
  static constexpr auto File = "party/room/playing.svg";

  // Set these, reserve the mode (`PartyHelper::reservedModeClass`) and open the party room.
  static inline PerProgram<int> partyNameId = 0;
  static inline PerProgram<int> guestNum = 0;  // so many of `guestIds` come
  static inline PerProgram<int> satisfied = 0;
  static inline PerProgram<std::vector<int>> guestIds{0, 1, 2};
  static inline Signal<> sigComplete;

  static std::vector<Ref<Guest>> createGuest();
  static std::vector<Ref<PartyGuest>> createPartyGuests();

  void enterMode() override;
  void exitMode() override;

 private:
  void onStageTap();
};
