#pragma once

#include "async/Futures.h"

/// What came of playing an ad. It is known as soon as the reward is earned, when the ad may still
/// be on the screen.
struct PlayResult {
  bool rewarded = false;
  /// Completes once the ad has closed, with the same as `rewarded`.
  Future<bool> onCloseAd;

  /// Of an ad that has closed already, or never showed.
  static PlayResult closed(bool rewarded) { return {rewarded, Futures::success(rewarded)}; }
};
