#pragma once

#include "async/Futures.h"

/// The advertisements that fill the screen between two others. There are none yet.
class AdInterstitialManager {
 public:
  AdInterstitialManager() = delete;

  static void preload() {}
  static Future<> show(bool /*forced*/ = false) { return Futures::success(); }  // To come.
};
