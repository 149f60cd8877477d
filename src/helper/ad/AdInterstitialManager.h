#pragma once

/// The advertisements that fill the screen between two others. There are none yet.
class AdInterstitialManager {
 public:
  AdInterstitialManager() = delete;

  static void preload() {}
};
