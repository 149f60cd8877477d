#pragma once

#include "scenes/room/RoomBaseScene.h"

/// Stamps the beginners' challenges that the player has done since he was last at home.
class StampBeginnerBoardMode : public Object, public RoomMode {
 public:
  void enterMode() override { room()->exitCurrentMode(); }  // To come.
  void exitMode() override {}
  int priority() const override { return -1000; }
  bool onlyMyRoom() const override { return true; }
};
