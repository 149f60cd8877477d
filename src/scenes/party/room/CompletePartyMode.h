#pragma once

#include "scenes/party/room/PartyRoomMode.h"

/// Sends the choice of presents and goes home, where the creature comes back with them.
class CompletePartyMode : public Object, public PartyRoomMode {
 public:
  void enterMode() override;
  void exitMode() override {}
};
