#pragma once

#include <QStringList>

/// The ids of the banners in the kill-list. Those of videos and interstitials are the ids of the ad
/// table, such as "rv_all".
struct DisableAdId {
  static constexpr auto BANNER_SMART = "b_AdMobSmart";
  static constexpr auto BANNER_OWN = "b_OwnAd";
};

/// The kill-list: kinds of ads that are switched off for a model of device, for all devices or for
/// one player.
class AdRestrictHelper {
 public:
  AdRestrictHelper() = delete;

  /// Fetches the list for devices. Nobody waits for it, or hears that it failed.
  static void loadDeviceDisableAd();
  static inline PerProgram<QStringList> deviceDisableAds;

  static bool isDisableAd(const QString& disableAdId);
};
