/*
 * Starts the stroke script on entry with the global tab disabled, and leaves the mode when the
 * script completes.
 */
#include "scenes/guest/GuestNademawariMode.h"

#include "helper/ad/AdInterstitialManager.h"
#include "model/player/UserData.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/guest/GuestCharaRoomScripts.h"
#include "script/ScriptRuntime.h"
#include "ui/GlobalTab.h"

void GuestNademawariMode::enterMode() {
  auto scene = room().as<GuestCharaRoomScene>();
  GlobalTab::instance().setEnable(false);
  scene->scriptRuntime->run(GuestCharaRoomScripts::createNaderuSelfScript(*scene));
  scene->scriptRuntime->sigComplete.addOnce(this, &GuestNademawariMode::onStroked);
}

void GuestNademawariMode::exitMode() {
  dropCallbacks();
  GlobalTab::instance().setEnable(true);
}

void GuestNademawariMode::onStroked() {
  // Leaving comes first. The ad follows only when strokePower has reached 0.
  room()->exitCurrentMode();
  if (UserData::viewer()->strokePower == 0) AdInterstitialManager::show();
}
