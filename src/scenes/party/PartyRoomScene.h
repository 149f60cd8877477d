#pragma once

#include "scenes/room/RoomContainerBase.h"
#include "zel/core/Scene.h"

class ScriptRuntime;

/// The room in which the player holds parties.
class PartyRoomScene : public Scene {
 public:
  Ref<RoomContainerBase> roomContainer() const { return nullptr; }  // To come.
  Ref<ScriptRuntime> scriptRuntime;                                 // To come.
};
