#pragma once

#include "scenes/room/modes/RoomMode.h"

/// The room does nothing, and no queued mode comes in.
class BlankMode : public Object, public RoomMode {
 public:
  void enterMode() override {}
  void exitMode() override {}
};
