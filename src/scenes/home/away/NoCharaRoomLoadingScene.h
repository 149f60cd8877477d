#pragma once

#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads the player's room for a look into it while the creature is away.
class NoCharaRoomLoadingScene : public RoomLoadingBaseScene {
 protected:
  Ref<UserData> userData() const override;
  bool opensWithoutBrokenFiles() const override { return true; }
  void transitScene(const Ref<RoomParams>& params) override;
  bool retry() override;
};
