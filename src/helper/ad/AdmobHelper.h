#pragma once

#include "helper/ad/AdmobSetVolume.h"
#include "helper/ad/PlayResult.h"

/// The game's one door to the advertising network: it sets that up, and holds the one rewarded
/// video and the ad that may come up at the start. Which unit plays is up to `RewardAdManager`.
class AdmobHelper {
 public:
  AdmobHelper() = delete;

  /// Once; whatever needs the network calls it. After `reset` it does all anew.
  static void initialize();
  static void reset();

  /// Those who ask while a load runs share it. It fails with the network's error or "timeout".
  static Future<> preload(const QString& unitId, double timeout = 15);
  /// Loads first if it has to. Completes at the reward, or else when the video is closed.
  static Future<PlayResult> play(const QString& unitId, double preloadTimeout = 15);
  static bool isNoFill(const Error& error);

  /// The large ad at the start. One is loaded in a run of the program, and a failure stays.
  static Future<> loadAppOpenAd();
  /// Completes when it has gone; false when it wasn't shown.
  static Future<bool> showAppOpenAd();
  static bool isPrepareShowingAppOpenAd();
  static bool isShowingAppOpenAd();
  static inline Signal<> sigShowAppOpenAd;
  static inline Signal<bool> sigDissmissAppOpenAd;  // false when it failed to show

  /// Ads are silent while the player has the music off.
  static void setVideoMute(bool mute);
  static void setVolume(double volume);

  // Android's settings; all false elsewhere. In check mode nothing opens: the answer is whether it
  // could.
  static bool isBackgroundRestricted() { return AdmobSetVolume::isBackgroundRestricted(); }
  static bool isIgnoringBatteryOptimizations() {
    return AdmobSetVolume::isIgnoringBatteryOptimizations();
  }
  static bool openIgnoreBatteryOptimizationSettings(bool isCheckMode = false);
  static bool openIgnoreBackgroundDataRestrictionsSettings(bool isCheckMode = false);
};
