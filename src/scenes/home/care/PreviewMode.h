#pragma once

#include "model/itemInfo/ItemInfoEquipment.h"
#include "scenes/room/RoomBaseScene.h"
#include "zel/ui/touch/TouchManager.h"

/// Shows the room with a piece of equipment that the player has chosen, before he decides.
// To come.
class PreviewMode : public Object, public RoomMode {
 public:
  Ref<ItemInfoEquipment> selectItem;
  bool placeAnotherPosition = false;

  void enterMode() override { room()->exitCurrentMode(); }
  void exitMode() override { TouchManager::setEnableTouchArea(true); }
};
