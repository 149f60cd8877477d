#pragma once

#include "async/Futures.h"
#include "helper/ad/AdmobSetVolume.h"

/// The advertising network. The game has none yet, so nothing is ever loaded or shown.
class AdmobHelper {
 public:
  AdmobHelper() = delete;

  /// The large advertisement that may come up when the game starts. Several who ask share one load.
  static Future<> loadAppOpenAd() { return Futures::error(Error("app-open ads aren't supported")); }
  /// Completes when it has gone; false when it wasn't shown.
  static Future<bool> showAppOpenAd() { return Futures::success(false); }
  static bool isShowingAppOpenAd() { return false; }

  static void setVideoMute(bool mute) { AdmobSetVolume::setVolume(mute ? 0 : 1); }

  static bool isBackgroundRestricted() { return AdmobSetVolume::isBackgroundRestricted(); }
  static bool isIgnoringBatteryOptimizations() { return false; }
  static bool openIgnoreBatteryOptimizationSettings(bool /*isCheckMode*/ = false) { return false; }
  static bool openIgnoreBackgroundDataRestrictionsSettings(bool /*isCheckMode*/ = false) {
    return false;
  }
};
