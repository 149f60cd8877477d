#pragma once

#include "scenes/deco/slots/SelectRoomLayoutSceneBase.h"

/// The player chooses a saved layout, to bring it back or to delete it.
class SelectLoadRoomLayoutScene : public SelectRoomLayoutSceneBase {
 public:
  explicit SelectLoadRoomLayoutScene(bool isPartyRoom) : SelectRoomLayoutSceneBase(isPartyRoom) {}

 protected:
  void initializeView() override;
  void refreshInfoPanelView() override;

 private:
  void onDelete();
  void deleteLayout(const Ref<RoomLayout>& slot);
};
