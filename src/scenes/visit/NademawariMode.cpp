#include "scenes/visit/NademawariMode.h"

#include "helper/ad/AdInterstitialManager.h"
#include "model/player/UserData.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/visit/OtherUserFreeMode.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "zel/util/RandomUtil.h"

void NademawariMode::enterMode() {
  auto visit = room().as<OtherUserRoomScene>();
  visit->playUndisturbed(SystemScripts::createNaderuOtherScript(visit->owner(), visit.get(), true),
                         this, [this] { rest(); });
}

void NademawariMode::exitMode() {
  charaRoom()->scriptRuntime->sigComplete.removeOwner(this);
}

void NademawariMode::rest() {
  // Straight there: stacked scripts and popups wait, so that the round goes on.
  room()->changeMode(ModeHolder::get<OtherUserFreeMode>());
  if (RoomModeQueue::hasElements()) return;  // which would come up behind the ad
  if (UserData::viewer()->strokePower == 0 || RandomUtil::generateInt(0, 100) <= 30) {
    AdInterstitialManager::show();
  }
}
