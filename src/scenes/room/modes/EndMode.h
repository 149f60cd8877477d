#pragma once

#include "scenes/room/RoomBaseScene.h"
#include "zel/core/Director.h"

/// Leaves a room that was pushed, for the screen below it.
class EndMode : public Object, public RoomMode {
 public:
  /// A page that covers the room is the player's to close.
  void enterMode() override {
    if (room()->isActive()) Director::popScene();
  }
  void resume() override { Director::popScene(); }
  void exitMode() override {}
};
