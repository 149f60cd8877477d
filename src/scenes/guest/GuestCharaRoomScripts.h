#pragma once

#include "script/Script.h"

class GuestCharaRoomScene;

/// What plays in a guest's own room.
class GuestCharaRoomScripts {
 public:
  GuestCharaRoomScripts() = delete;

  /// The player strokes him. Hand and answer play whatever the server says.
  static Ref<Script> createNaderuSelfScript(GuestCharaRoomScene& scene);
};
