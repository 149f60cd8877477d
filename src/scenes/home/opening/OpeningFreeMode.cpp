/*
 * Keeps the waiting script going round after round until a tap queues the opening menu. Pausing
 * drops both subscriptions, and resuming enters the mode anew.
 */
#include "scenes/home/opening/OpeningFreeMode.h"

#include "scenes/home/opening/OpeningMenuMode.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/TutorialScripts.h"
#include "zel/ui/touch/TouchManager.h"

void OpeningFreeMode::enterMode() {
  // Resuming comes through here as well; without this a tap could push the menu twice.
  stopListening();
  TouchManager::sigUp.add(this, [] { RoomModeQueue::push(ModeHolder::get<OpeningMenuMode>()); });
  keepWaiting();
}

void OpeningFreeMode::pause() {
  stopListening();
  charaRoom()->scriptRuntime->pause();
}

// A round that has begun goes on under the menu, and is taken up again when that closes.
void OpeningFreeMode::keepWaiting() {
  ScriptRuntime& runtime = *charaRoom()->scriptRuntime;
  runtime.currentScript() ? runtime.resume() : runtime.run(TutorialScripts::waitFirstEat02());
  // Subscribes for one completion at a time, and after run, so that the end of a script it
  // replaces isn't taken for the end of this round.
  runtime.sigComplete.addOnce(this, &OpeningFreeMode::keepWaiting);
}

void OpeningFreeMode::stopListening() {
  TouchManager::sigUp.removeOwner(this);
  charaRoom()->scriptRuntime->sigComplete.removeOwner(this);
}
