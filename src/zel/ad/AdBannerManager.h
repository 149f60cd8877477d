#pragma once

#include <QRectF>
#include <optional>

#include "platform/stage/Screen.h"

/// Where an advertiser's banner lies over the game, so that nothing important hides behind it. The
/// game has no advertisers yet.
class AdBannerManager {
 public:
  static AdBannerManager& instance() {
    static AdBannerManager manager;
    return manager;
  }

  /// The part of the stage that the banner takes; nothing while none shows.
  std::optional<QRectF> adAreaSize;

  /// Whether a banner at the bottom hides what stands there.
  bool checkOverlapBottomBanner(double stageY) const {
    return adAreaSize && adAreaSize->top() > Screen::StageHeight / 2 && stageY >= adAreaSize->top();
  }
};
