#pragma once

#include "scenes/room/modes/RoomMode.h"

/// Shows the popup that is due, with the room's buttons switched off.
class PopupMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;

 private:
  void end();
};
