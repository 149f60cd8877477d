#pragma once

/// Offers to keep the advertiser's banner away for a while, for a video.
// To come.
class RemoveBannerAdWindowManager {
 public:
  RemoveBannerAdWindowManager() = delete;

  /// The home may show a balloon that leads there.
  static bool needShowRemoveAdBannerButton() { return false; }
  static void show() {}
  static void hide() {}
};
