#pragma once

#include "platform/base/Signal.h"

/// Text inputs and web pages lie above everything that the game draws. A window of the game that
/// must not be covered hides them while it is open; each `hideAll` needs a `showAll`.
class NativeViews {
 public:
  NativeViews() = delete;

  static void hideAll() {
    ++hidden_;
    sigChange.dispatch();
  }
  static void showAll() {
    --hidden_;
    sigChange.dispatch();
  }
  static bool areHidden() { return hidden_ > 0; }

  static inline Signal<> sigChange;

 private:
  static inline int hidden_ = 0;
};
