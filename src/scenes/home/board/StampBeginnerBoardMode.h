#pragma once

#include "async/Futures.h"
#include "scenes/room/RoomBaseScene.h"
#include "task/StampBeginnerBoardTask2.h"

/// Stamps the beginners' challenges that the player has done since he was last at home, after all
/// other modes that are queued.
class StampBeginnerBoardMode : public Object, public RoomMode {
 public:
  void enterMode() override {
    make<StampBeginnerBoardTask2>()->start().then(
        this, [this] { Futures::delayed(0.1).then(this, [this] { room()->exitCurrentMode(); }); });
  }
  void exitMode() override { dropCallbacks(); }
  int priority() const override { return -1000; }
};
