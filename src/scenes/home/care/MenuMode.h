#pragma once

#include "scenes/room/RoomBaseScene.h"
#include "zel/ui/touch/TouchManager.h"

/// The buttons with which the player looks after his creature.
// To come: so far the header alone, until the next tap.
class MenuMode : public Object, public RoomMode {
 public:
  void enterMode() override {
    TouchManager::sigUp.add(this, [this] { room()->exitCurrentMode(); });
  }
  void exitMode() override { TouchManager::sigUp.removeOwner(this); }
  int priority() const override { return 10; }
  bool headerVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }
};
