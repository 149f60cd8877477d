#pragma once

#include "scenes/home/MyRoomScene.h"
#include "scenes/room/modes/EndMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScriptMode.h"

/// A room that is furnished for one script. It plays that, and gives way to the screen below it.
class RunScriptScene : public MyRoomScene {
 protected:
  Ref<RoomMode> choiceFirstHomeMode() override { return ModeHolder::get<ScriptMode>(); }
  Ref<RoomMode> getNextMode() override { return ModeHolder::get<EndMode>(); }
};
