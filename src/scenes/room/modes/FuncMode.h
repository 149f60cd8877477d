#pragma once

#include <functional>

#include "model/PerRun.h"
#include "platform/time/Clock.h"
#include "scenes/room/modes/RoomMode.h"

/// Calls a function a moment after it is entered. That must change the mode or the scene.
class FuncMode : public Object, public RoomMode {
 public:
  static inline PerRun<std::function<void()>> func;

  void enterMode() override {
    Clock::after(this, 0.1, [] {
      auto present = *func;  // it may set another one
      present();
    });
  }
  void exitMode() override { dropCallbacks(); }
};
