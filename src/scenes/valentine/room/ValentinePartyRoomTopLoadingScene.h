#pragma once

#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads the player's valentine party room, without the creature, and asks for the wall and floor
/// with which everybody begins the event.
class ValentinePartyRoomTopLoadingScene : public RoomLoadingBaseScene {
 protected:
  Ref<UserData> userData() const override;
  Equipments equipments() const override;
  DecoLayout decoLayout() const override;
  bool needChara() const override { return false; }

  AnyFuture load() override;
  bool retry() override;
  void transitScene(const Ref<RoomParams>& params) override;

 private:
  AnyFuture gifts_;
};
