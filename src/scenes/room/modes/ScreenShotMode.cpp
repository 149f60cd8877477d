/*
 * Pauses the creature, runs a photo task with a caption and the time, and ends the mode whether
 * that succeeds or fails.
 */
#include "scenes/room/modes/ScreenShotMode.h"

#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "script/ScriptRuntime.h"
#include "task/ScreenShotTask.h"

void ScreenShotMode::enterMode() {
  if (charaRoom()) charaRoom()->pauseCreature();
  QString taken = "撮影日時:" + Clock::date().toLocalTime().toString("yyyy/M/d H:mm");
  auto end = [this] { room()->exitCurrentMode(); };
  make<ScreenShotTask>(room(), shareMessage(), taken)->start().then(this, end, end);
}

void ScreenShotMode::exitMode() {
  // A task that finishes late must not end the mode that follows.
  dropCallbacks();
  // Undoes the pause from enterMode.
  if (charaRoom()) charaRoom()->scriptRuntime->resume();
}

QString ScreenShotMode::shareMessage() const {
  auto guestRoom = room().as<GuestCharaRoomScene>();
  return "今日の" +
         (guestRoom ? guestRoom->guest()->guestInfo()->name : UserData::viewer()->pomulName) +
         "のお部屋";
}
