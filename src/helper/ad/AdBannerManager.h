#pragma once

#include <QRectF>
#include <algorithm>
#include <optional>

#include "platform/base/Signal.h"
#include "platform/display/Container.h"
#include "platform/stage/Screen.h"

/// Where an advertiser's banner lies over the game, so that nothing important hides behind it. The
/// game has no advertisers yet.
class AdBannerManager {
 public:
  static AdBannerManager& instance() {
    static AdBannerManager manager;
    return manager;
  }

  /// Banners can be asked for from then on: the game knows who plays.
  void initialize() { initialized_ = true; }
  bool initialized() const { return initialized_; }
  /// Shows one if the screen has a place for it.
  void showIfNeed() {}
  void hideTopBanner() {
    if (topBannerOverlapHeight() > 0) setAdArea({});
  }
  void hideCurrentBannerAndDispose() { setAdArea({}); }
  void hideAllAd() { setAdArea({}); }
  bool isShowBanner() const { return adAreaSize.has_value(); }
  /// While it is set, no banner comes up.
  bool isRestrict = false;
  void showOwnBanner() {}  // To come.
  /// The game starts anew.
  void reset() { setAdArea({}); }

  /// What fills the sides of a banner. Photos leave it out.
  Ref<Container> fillBgContainer = make<Container>();

  /// The part of the stage that the banner takes; nothing while none shows.
  std::optional<QRectF> adAreaSize;
  /// Whoever shows, moves or hides a banner says so here.
  void setAdArea(std::optional<QRectF> area) {
    adAreaSize = area;
    (area ? sigShowBottomBanner : sigHideBottomBanner).dispatch();
  }
  Signal<> sigShowBottomBanner, sigHideBottomBanner;  // wherever the banner is
  Signal<> sigSuicideBottomBanner;

  /// Whether a banner at the bottom hides what stands there.
  bool checkOverlapBottomBanner(double stageY) const {
    return isAtBottom() && stageY >= adAreaSize->top();
  }
  /// By how much it covers the stage at that edge; 0 when it doesn't.
  double bottomBannerOverlapHeight() const {
    return isAtBottom() ? std::max(Screen::StageHeight - adAreaSize->top(), 0.) : 0;
  }
  /// The same for what stands at the left edge, which a banner further right leaves free.
  double leftBottomBannerOverlapHeight() const {
    return isAtBottom() && adAreaSize->left() > 320 ? 0 : bottomBannerOverlapHeight();
  }
  double topBannerOverlapHeight() const {
    return adAreaSize && !isAtBottom() ? std::max(adAreaSize->bottom(), 0.) : 0;
  }

 private:
  bool initialized_ = false;

  bool isAtBottom() const { return adAreaSize && adAreaSize->top() > Screen::StageHeight / 2; }
};
