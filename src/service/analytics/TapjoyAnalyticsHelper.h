#pragma once

#include <QString>

struct AdEventName {
  static constexpr auto NO_FILL = "NO_FILL";  // the network had no ad
  static constexpr auto COMPLETE_LOAD = "COMPLETE_LOAD";
  static constexpr auto FAIL_LOAD = "FAIL_LOAD";
  static constexpr auto SHOW = "SHOW";
  static constexpr auto START_PLAY = "START_PLAY";
  static constexpr auto COMPLETE_PLAY = "COMPLETE_PLAY";
  static constexpr auto FAIL_PLAY = "FAIL_PLAY";
  static constexpr auto CANCEL_PLAY = "CANCEL_PLAY";  // closed without its reward
  static constexpr auto VERY_BAD_NETWORK = "VERY_BAD_NETWORK";
};

struct AdNetwork {
  static constexpr auto ADMOB = "AdMob";
  static constexpr auto APPLOVIN_MAX = "AppLovinMax";
};

struct AdType {
  static constexpr auto BANNER = "Banner";
  static constexpr auto INTERSTITIAL = "Interstitial";
  static constexpr auto REWARDED_VIDEO = "RewardedVideo";
  static constexpr auto SMART_BANNER = "SmartBanner";
};

/// Every outcome of loading and showing an ad passes through here. None of them is counted.
class TapjoyAnalyticsHelper {
 public:
  TapjoyAnalyticsHelper() = delete;

  static void trackAdEvent(const QString& /*name*/, const QString& /*network*/,
                           const QString& /*adType*/, const QString& /*value*/ = {}) {}
};
