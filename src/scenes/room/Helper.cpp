/*
 * Keeps one weak reference to the present room and casts it to the kind asked for, so holding it
 * here doesn't keep a room alive.
 */
#include "scenes/room/Helper.h"

#include "scenes/home/MyRoomScene.h"
#include "ui/GlobalTab.h"

WeakRef<RoomBaseScene>& Helper::slot() {
  static WeakRef<RoomBaseScene> room;
  return room;
}

Ref<RoomBaseScene> Helper::scene() {
  return slot().lock();
}

Ref<CharaRoomScene> Helper::charaScene() {
  return scene().as<CharaRoomScene>();
}

Ref<MyRoomScene> Helper::myRoomScene() {
  return scene().as<MyRoomScene>();
}

bool Helper::hasScriptRuntime() {
  // Tells the kind of room only; it doesn't look at the runtime itself.
  return bool(charaScene());
}

void Helper::enableTouch() {
  GlobalTab::instance().setEnable(true);
}

void Helper::disableTouch() {
  GlobalTab::instance().setEnable(false);
}
