#include "scenes/home/opening/OpeningScene.h"

#include "helper/player/TutorialStatus.h"
#include "scenes/home/opening/OpeningFreeMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScriptMode.h"
#include "script/scripts/TutorialScripts.h"

void OpeningScene::initialize() {
  UserData::viewer()->sigChangeValues.add(this, &OpeningScene::thankWhenFed);
  MyRoomScene::initialize();
  addChild(header);  // above the balloons too
}

Ref<RoomMode> OpeningScene::choiceFirstHomeMode() {
  if (stackScript().empty()) return idleMode();
  return ModeHolder::get<ScriptMode>();
}

Ref<RoomMode> OpeningScene::idleMode() {
  return ModeHolder::get<OpeningFreeMode>();
}

void OpeningScene::thankWhenFed(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  constexpr int Fed = 40;
  if (!changes->hungry.isChanged() || changes->hungry.current < Fed) return;
  if (TutorialStatus::completeAfterFirstEat()) return;
  stackScript().push_back(TutorialScripts::afterFirstEat03());
}
