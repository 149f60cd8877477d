#pragma once

#include "scenes/room/RoomBaseScene.h"

class DecoItemsZOrderManager;

/// The player's room while the creature is at a job or on an outing: empty, or with the creature
/// asleep while a little worker stands in for it. No script plays here, and queued modes wait.
class NoCharaRoomScene : public RoomBaseScene {
 public:
  NoCharaRoomScene();
  ~NoCharaRoomScene() override;

  Ref<DecoItemsZOrderManager> decoItemsZOrderManager;

  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;
  Ref<RoomMode> choiceFirstHomeMode() override;
  Ref<RoomMode> getNextMode() override { return choiceFirstHomeMode(); }
};
