#include "scenes/room/modes/LevelupMode.h"

#include "helper/player/DecoTutorialStatus.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/EffectLevelup.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScriptMode.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/TutorialScripts.h"

namespace {

// To come: SystemScripts::createlevelupScript takes its place.
Ref<Script> shortCelebration(MyRoomScene* home) {
  auto effect = make<EffectLevelup>();
  return ScriptBuilder::build()
      .func([=] {
        home->header->refreshLevel();
        home->addChild(effect);
      })
      .playSe("sys_lvup")
      .action("banzai")
      .waitTime(2.2)
      .func([=] { effect->removeFromParent(); })
      .action("stop_front")
      .toScript();
}

}  // namespace

void LevelupMode::enterMode() {
  auto home = room().as<MyRoomScene>();
  if (!home) return room()->exitCurrentMode();
  ViewerInfoHeader::restrainRefreshAll = true;
  ScriptHelper::disableUi();
  home->scriptRuntime->sigComplete.removeAll();
  home->scriptRuntime->run(shortCelebration(home.get()));
  home->scriptRuntime->sigComplete.addOnce(this, &LevelupMode::complete);
}

void LevelupMode::complete() {
  if (DecoTutorialStatus::notDoneKurageTalk()) {
    charaRoom()->stackScript().push_back(TutorialScripts::unlockTravelScript());
    RoomModeQueue::push(ModeHolder::get<ScriptMode>());
  }
  room()->exitCurrentMode();
}

void LevelupMode::exitMode() {
  dropCallbacks();
  ScriptHelper::enableUi();
  ViewerInfoHeader::restrainRefreshAll = false;
}
