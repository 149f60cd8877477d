#pragma once

#include "zel/time/Intervals.h"

/// An ad sends the game to the background. Coming back from one must not start the game anew,
/// however long ago it started.
class RestartHold {
 public:
  RestartHold() = delete;

  static void begin() { Intervals::setIgnore("to_background", true); }
  /// A little later, unless another ad has begun by then.
  static void end() { Intervals::setIgnore("to_background", false, 5); }
};
