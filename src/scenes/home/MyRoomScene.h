#pragma once

#include "scenes/room/CharaRoomScene.h"

/// The player's own room, with his creature in it.
class MyRoomScene : public CharaRoomScene {
 public:
  /// The header shows the miles of the player's record.
  void refreshMile() {}  // To come.
  /// The header shows the tolmi that it has kept back.
  void refreshTolmi() {}  // To come.
};
