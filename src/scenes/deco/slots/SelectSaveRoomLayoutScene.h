#pragma once

#include "scenes/deco/slots/SelectRoomLayoutSceneBase.h"

/// The player chooses the slot in which to keep the room that he is editing.
class SelectSaveRoomLayoutScene : public SelectRoomLayoutSceneBase {
 public:
  explicit SelectSaveRoomLayoutScene(bool isPartyRoom) : SelectRoomLayoutSceneBase(isPartyRoom) {}

 protected:
  void initializeView() override;
  void refreshInfoPanelView() override;

 private:
  void onSave();
};
