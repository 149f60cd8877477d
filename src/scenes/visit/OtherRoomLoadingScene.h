#pragma once

#include "scenes/room/RoomLoadingBaseScene.h"

class RoomLayout;

/// Loads the room of the player who stands in the `OwnerDataLocator`. Its data say how the visitor
/// has come, "from_nade_mawari" and "from_recruit", and may name a saved "room_layout" that is
/// shown in place of the room as it is. During the valentine event an owner's party room goes
/// before both.
class OtherRoomLoadingScene : public RoomLoadingBaseScene {
 protected:
  Ref<UserData> userData() const override;
  Equipments equipments() const override;
  DecoLayout decoLayout() const override;
  Ref<ItemInfoClothes> clothesItemInfo() const override;
  std::vector<Ref<Script>> getScripts() override;

  AnyFuture load() override;
  Ref<RoomParams> createParams() override;
  void transitScene(const Ref<RoomParams>& params) override;
  bool retry() override;
  PopupChoice::Destination destination() const override;

 private:
  Ref<RoomLayout> roomLayout() const;
  void hintAtCache();
};
