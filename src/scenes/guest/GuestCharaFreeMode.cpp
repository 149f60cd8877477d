/*
 * While the guest's room is idle, its idle loop runs and a released touch opens the menu. `resume`
 * sets up both and chooses the buttons from where the scene was entered; `pause` undoes both.
 */
#include "scenes/guest/GuestCharaFreeMode.h"

#include "model/player/UserData.h"
#include "scenes/guest/GuestCharaMenuMode.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScreenShotMode.h"
#include "util/TransitSceneUtil.h"
#include "zel/ui/touch/TouchManager.h"

void GuestCharaFreeMode::setUp() {
  ViewOf::setUp();
  btnCamera->sigTouch.add(this, [this] { room()->changeMode(ModeHolder::get<ScreenShotMode>()); });
  btnNademawari->sigTouch.add(this, [] { TransitSceneUtil::transitNademawari(); });
}

void GuestCharaFreeMode::exitMode() {
  // The signal is shared by the whole program, so a listener left behind would open the menu from
  // within another mode.
  TouchManager::sigUp.removeOwner(this);
}

void GuestCharaFreeMode::pause() {
  TouchManager::sigUp.removeOwner(this);
  room().as<GuestCharaRoomScene>()->idleLoop().pause();
}

void GuestCharaFreeMode::resume() {
  auto scene = room().as<GuestCharaRoomScene>();
  const UserData& player = *UserData::viewer();
  btnCamera->setVisible(!scene->fromMemoryScene());
  // Either power is enough: 0 and 3 show the button, 0 and 0 hide it.
  btnNademawari->setVisible(scene->fromNademawari() &&
                            player.strokePower + player.strokePowerEx > 0);
  // Coming from the memory scene, a touch does nothing here, but the idle loop still runs.
  if (!scene->fromMemoryScene()) TouchManager::sigUp.add(this, &GuestCharaFreeMode::openMenu);
  scene->idleLoop().start();
}

void GuestCharaFreeMode::openMenu() {
  room()->changeMode(ModeHolder::get<GuestCharaMenuMode>());
}
