#pragma once

#include "platform/base/Object.h"
#include "scenes/room/modes/RoomMode.h"

/// On a round of stroking, the guest is stroked as soon as the player comes in.
class GuestNademawariMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;

 private:
  void onStroked();
};
