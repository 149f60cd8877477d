/*
 * Plays the level-up script for the change that was noted. Only its end clears that change, so
 * breaking off loses nothing. The controls and the header's refresh are held back meanwhile, until
 * exitMode releases both.
 */
#include "scenes/room/modes/LevelupMode.h"

#include "helper/player/TutorialStatus.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScriptMode.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "script/scripts/TutorialScripts.h"

void LevelupMode::note(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  // Later changes without a new level leave the waiting one in place.
  if (changes->level.isChanged()) *changeValues = changes;
}

void LevelupMode::enterMode() {
  auto home = room().as<MyRoomScene>();
  telling_ = *changeValues;
  if (!home || !telling_) return room()->exitCurrentMode();
  *ViewerInfoHeader::restrainRefreshAll = true;
  ScriptHelper::disableUi();
  // Old listeners mustn't hear of a script that run cuts short, nor must complete, which is added
  // after it.
  home->scriptRuntime->sigComplete.removeAll();
  home->scriptRuntime->run(SystemScripts::createlevelupScript(home.get(), telling_));
  home->scriptRuntime->sigComplete.addOnce(this, &LevelupMode::complete);
}

void LevelupMode::complete() {
  if (*changeValues == telling_) *changeValues = nullptr;  // another may have come meanwhile
  if (TutorialStatus::due() == TutorialStep::KurageTalk) {
    charaRoom()->stackScript().push_back(TutorialScripts::unlockTravelScript());
    // Queued before the room exits, so that the script just stacked can play next.
    RoomModeQueue::push(ModeHolder::get<ScriptMode>());
  }
  room()->exitCurrentMode();
}

void LevelupMode::exitMode() {
  dropCallbacks();
  ScriptHelper::enableUi();
  *ViewerInfoHeader::restrainRefreshAll = false;
}
