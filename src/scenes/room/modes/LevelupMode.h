#pragma once

#include "model/player/ChangeValues.h"
#include "model/player/PerPlayer.h"
#include "scenes/room/RoomBaseScene.h"

/// Celebrates the creature's new level. Who breaks that off sees it from the beginning when he next
/// comes home.
class LevelupMode : public Object, public RoomMode {
 public:
  /// Those that brought it; null when no new level waits to be told.
  static inline PerPlayer<Ref<ChangeValues>> changeValues;
  /// Hears all that changes for the player, whatever is on screen.
  static void note(const Ref<ChangeValues>& changes, const Ref<UserData>&);

  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 10000; }
  bool headerVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }

 private:
  void complete();

  Ref<ChangeValues> telling_;
};
