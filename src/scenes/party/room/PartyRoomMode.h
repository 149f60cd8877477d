#pragma once

#include "scenes/party/room/PartyRoomScene.h"

/// A mode of the party room. None ends by itself, or gives way to a queued one.
class PartyRoomMode : public RoomMode {
 protected:
  Ref<PartyRoomScene> partyRoom() const { return room().as<PartyRoomScene>(); }
};
