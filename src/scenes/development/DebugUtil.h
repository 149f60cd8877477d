#pragma once

#include "async/Future.h"

/// Short cuts that put the player's record into a wanted state.
// To come: all but the care.
class DebugUtil {
 public:
  DebugUtil() = delete;

  // By the ordinary calls, with a toast. Each does nothing when there is no need.
  static Future<> eatIfHungry();
  static Future<> bathIfDirty();
  static Future<> strokeIfEnable();
  static Future<> genkiWaterIfTired();
};
