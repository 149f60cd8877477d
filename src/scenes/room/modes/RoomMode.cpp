/*
 * Hands out the room, which the weak reference doesn't keep alive.
 */
#include "scenes/room/modes/RoomMode.h"

#include "scenes/room/CharaRoomScene.h"

Ref<RoomBaseScene> RoomMode::room() const {
  return room_.lock();
}

Ref<CharaRoomScene> RoomMode::charaRoom() const {
  return room().as<CharaRoomScene>();
}
