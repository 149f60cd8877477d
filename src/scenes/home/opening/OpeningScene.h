#pragma once

#include "scenes/home/MyRoomScene.h"

/// The room in which the creature collapses before a new player. All that he can do here is feed
/// it; then it thanks him and leaves for his home.
class OpeningScene : public MyRoomScene {
 protected:
  void initialize() override;
  Ref<RoomMode> choiceFirstHomeMode() override;
  Ref<RoomMode> idleMode() override;
  /// Whatever else has become of it, on another device, is told at home.
  void onUserDataChange(const Ref<ChangeValues>&, const Ref<UserData>&) override {}
};
