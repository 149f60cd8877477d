#include "scenes/room/modes/PopupMode.h"

#include "scenes/room/RoomBaseScene.h"
#include "ui/popup/PopupManager.h"
#include "zel/ui/touch/TouchManager.h"

void PopupMode::enterMode() {
  TouchManager::setEnableTouchArea(false);
  if (!PopupManager::isNeedShow()) return end();
  PopupManager::showNextPopup().then(this, &PopupMode::end, &PopupMode::end);
}

void PopupMode::exitMode() {
  dropCallbacks();
  TouchManager::setEnableTouchArea(true);
}

void PopupMode::end() {
  room()->exitCurrentMode();
}
