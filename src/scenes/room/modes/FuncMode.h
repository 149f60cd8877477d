#pragma once

#include <functional>

#include "platform/time/Clock.h"
#include "scenes/room/modes/RoomMode.h"

/// Calls a function a moment after it is entered. That must change the mode or the scene.
class FuncMode : public Object, public RoomMode {
 public:
  static inline std::function<void()> func;

  void enterMode() override {
    Clock::after(this, 0.1, [] { std::function(func)(); });  // a copy: it may set another one
  }
  void exitMode() override { dropCallbacks(); }
};
