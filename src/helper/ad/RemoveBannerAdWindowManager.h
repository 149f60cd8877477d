#pragma once

/// Offers to keep the advertiser's banner away for a while, for a video.
// To come.
class RemoveBannerAdWindowManager {
 public:
  RemoveBannerAdWindowManager() = delete;

  /// The home may show a balloon that leads there.
  static inline bool enableButton = true;
  static void show() {}
};
