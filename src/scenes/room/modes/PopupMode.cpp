#include "scenes/room/modes/PopupMode.h"

#include "scenes/room/RoomBaseScene.h"
#include "ui/popup/PopupManager.h"
#include "zel/ui/touch/TouchGuard.h"

void PopupMode::enterMode() {
  TouchGuard::of(this).enableTouchArea(false);
  if (!PopupManager::isNeedShow()) return end();
  PopupManager::showNextPopup().then(this, &PopupMode::end, &PopupMode::end);
}

void PopupMode::exitMode() {
  dropCallbacks();  // which gives touch back, though the popup may still be there
}

void PopupMode::end() {
  room()->exitCurrentMode();
}
