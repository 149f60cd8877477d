#pragma once

#include "model/itemInfo/ItemInfoCd.h"
#include "scenes/room/RoomBaseScene.h"
#include "zel/ui/touch/TouchManager.h"

/// Plays a CD that the player has chosen, before he decides.
// To come.
class SoundPreviewMode : public Object, public RoomMode {
 public:
  Ref<ItemInfoCd> selectItem;

  void enterMode() override { room()->exitCurrentMode(); }
  void exitMode() override { TouchManager::setEnableTouchArea(true); }
};
