#pragma once

#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

/// Darkens the screen behind a window that has the size of the stage, and keeps touches from it.
struct DarkPane {
  static constexpr int Priority = 1000;

  static void putUnder(Container& window, double alpha) {
    window.addChildAt(TransparentTouchButton::createPane(alpha, Priority), 0);
  }
  /// For the window's own buttons.
  static void raise(TmButton& button) { button.touchPriority = Priority + 10; }
};
