#include "scenes/home/opening/OpeningScene.h"

#include "helper/player/TutorialStatus.h"
#include "scenes/home/opening/OpeningFreeMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScriptMode.h"
#include "script/scripts/TutorialScripts.h"
#include "service/UserDataService.h"

void OpeningScene::initialize() {
  $userData().sigCatchUp.add(this, [this] {
    if (isActive() && currentMode().as<OpeningFreeMode>()) exitCurrentMode();
  });
  MyRoomScene::initialize();
  addChild(header);  // above the balloons too
}

Ref<RoomMode> OpeningScene::choiceFirstHomeMode() {
  if (stackScript().empty()) return idleMode();
  return ModeHolder::get<ScriptMode>();
}

/// Also when it was fed on another device, since a full creature takes nothing more.
Ref<RoomMode> OpeningScene::idleMode() {
  if (TutorialStatus::due() <= TutorialStep::FirstEat) return ModeHolder::get<OpeningFreeMode>();
  stackScript().push_back(TutorialScripts::afterFirstEat03());
  return ModeHolder::get<ScriptMode>();
}
