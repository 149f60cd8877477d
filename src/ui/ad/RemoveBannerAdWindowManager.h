#pragma once

#include "model/PerRun.h"

/// Offers to keep the banner away for some hours, for a video. The window stands above the scenes,
/// and stays open for more videos until a day's worth is earned.
class RemoveBannerAdWindowManager {
 public:
  RemoveBannerAdWindowManager() = delete;

  /// Whether a screen shows the small button that leads here; it is only there with a banner.
  static bool needShowRemoveAdBannerButton();
  /// Who has opened the window is offered no more buttons, until the game starts anew.
  static inline PerRun<bool> SHOW_REMOVE_BANNER_AD_BUTTON{true};

  /// A player who has bought the ads away is only told so.
  static void show();
  static void hide();
};
