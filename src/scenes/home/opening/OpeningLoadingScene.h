#pragma once

#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads the bare white room in which a new player meets the creature. The way home leads here
/// until it has eaten and said thanks. Like the home, it opens in the end whatever file is broken.
class OpeningLoadingScene : public RoomLoadingBaseScene {
 protected:
  Ref<UserData> userData() const override;
  Equipments equipments() const override;
  DecoLayout decoLayout() const override;
  bool opensWithoutBrokenFiles() const override { return true; }

  bool retry() override;
  std::vector<Ref<Script>> getScripts() override;
  void transitScene(const Ref<RoomParams>& params) override;
};
