#pragma once

#include "scenes/room/modes/RoomMode.h"

/// Takes a photo of the room, whose life stands still until the player has put it away.
class ScreenShotMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 10000; }
  bool onlyMyRoom() const override { return true; }

 private:
  QString shareMessage() const;
};
