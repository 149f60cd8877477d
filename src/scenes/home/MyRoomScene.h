#pragma once

#include "scenes/home/MiniKurageManager.h"
#include "scenes/room/CharaRoomScene.h"

/// The player's own room.
// To come.
class MyRoomScene : public CharaRoomScene {
 public:
  /// The meters above the room.
  Ref<Container> header = make<Container>();
  Ref<MiniKurageManager> kurageManager = make<MiniKurageManager>();

  // Each moves a meter to its present value, and shows the amount beside the creature.
  void refreshHungry(int /*add*/) {}
  void refreshClean(int /*add*/) {}
  void refreshFatigue(int /*add*/) {}
  void refreshHappy(int /*add*/) {}
  void refreshTolmi(int /*add*/) {}

  // The header alone: the miles of the player's record, and the tolmi that it has kept back.
  void refreshMile() {}
  void refreshTolmiCounter() {}
};
