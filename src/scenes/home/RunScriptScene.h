#pragma once

#include "scenes/home/MyRoomScene.h"

/// A room that is furnished for one script, and plays it.
class RunScriptScene : public MyRoomScene {};  // To come.
