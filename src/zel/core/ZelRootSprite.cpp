/*
 * The root of the display tree: it connects the loaders, starts the director once it is on the
 * stage, and steps the actors with each update. When the application loses the focus, runFrame
 * comes off the update signal, and it goes back on when the focus returns.
 */
#include "zel/core/ZelRootSprite.h"

#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/ZELSetting.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/sound/XSoundManager.h"
#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/OsUtil.h"

void ZelRootSprite::setUp() {
  Container::setUp();
  setName("root");
  ResourceUrl::connectLoaders();
  Stage::get().sigDeactivate.add(this, &ZelRootSprite::onDeactive);
  Stage::get().sigActivate.add(this, &ZelRootSprite::onActive);
}

void ZelRootSprite::onAddedToStage() {
  Container::onAddedToStage();
  Director::init(*this);
  resumeAct();
  start();
}

void ZelRootSprite::runFrame() {
  // The director's actors step before the scene's, and also while no scene runs.
  Director::actorManager().update();
  if (Ref<Scene> scene = Director::runningScene()) scene->updateActor();
}

void ZelRootSprite::pauseAct() {
  Stage::get().sigUpdate.remove(this, &ZelRootSprite::runFrame);
}

void ZelRootSprite::resumeAct() {
  Director::actorManager().restartClock();
  Stage::get().sigUpdate.add(this, &ZelRootSprite::runFrame);
}

void ZelRootSprite::onDeactive() {
  if (ZELSetting::isDevelopment && ZELSetting::rapidPlay) return;
  NativeApplicationUtil::setIsActive(false);
  // In a paused game only the active flag changes; music and frames stay as the pause left them.
  if (Director::isPauseGame()) return;
  if (!OsUtil::isIos()) XSoundManager::pauseBgm(0.2);  // iOS does it by itself
  pauseAct();
}

void ZelRootSprite::onActive() {
  if (ZELSetting::isDevelopment && ZELSetting::rapidPlay) return;
  NativeApplicationUtil::setIsActive(true);
  if (Director::isPauseGame()) return;
  if (!OsUtil::isIos()) XSoundManager::resumeBgmUnlessHeld();
  resumeAct();
}
