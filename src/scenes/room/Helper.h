#pragma once

#include "platform/base/Object.h"

class CharaRoomScene;
class MyRoomScene;
class RoomBaseScene;

/// The way to the present room: the one that was made or came to the front last, until it ends.
/// Pages that cover it don't change that. Each gives null when the room is of another kind.
class Helper {
 public:
  Helper() = delete;

  static Ref<RoomBaseScene> scene();
  static Ref<CharaRoomScene> charaScene();
  static Ref<MyRoomScene> myRoomScene();
  static bool hasScriptRuntime();

  /// Of the navigation bar.
  static void enableTouch();
  static void disableTouch();

 private:
  friend class RoomBaseScene;
  static WeakRef<RoomBaseScene>& slot();
};
