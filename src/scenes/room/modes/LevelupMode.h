#pragma once

#include "model/player/ChangeValues.h"
#include "scenes/room/RoomBaseScene.h"

/// Celebrates the creature's new level.
class LevelupMode : public Object, public RoomMode {
 public:
  /// Those that brought it. Set them before the mode is queued.
  Ref<ChangeValues> changeValues;

  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 10000; }
  bool headerVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }

 private:
  void complete();
};
