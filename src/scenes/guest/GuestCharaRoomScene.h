#pragma once

#include "model/guest/Guest.h"
#include "scenes/room/CharaRoomScene.h"

/// The room of a guest who has moved in.
// To come.
class GuestCharaRoomScene : public CharaRoomScene {
 public:
  Ref<Guest> guest;
};
