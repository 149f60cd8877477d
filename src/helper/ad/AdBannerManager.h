#pragma once

#include <QRectF>
#include <optional>

#include "platform/base/Signal.h"
#include "platform/display/Container.h"

class AdBanner;

/// The strip along the top edge that shows a banner on the title, in rooms and at work. While it
/// shows, the whole game stands lower by half its height: screens move what is at their top down by
/// `topBannerOverlapHeight` and what is at their bottom up by `bottomBannerOverlapHeight`, and do
/// so again on the signals.
///
/// It follows the scenes by itself. Whatever covers the whole screen for a while calls
/// `hideTopBanner` before and `showIfNeed` after. A banner that fails is replaced by the next kind
/// (the network's, the game's own, a blank one), which shows at the next request.
class AdBannerManager : public Object {
 public:
  static AdBannerManager& instance();
  /// Off: no banner is ever prepared or shown.
  static inline PerProgram<bool> ENABLE_AD = true;

  /// The game knows who plays: prepares the first banner.
  void initialize();
  bool initialized() const { return initialized_; }
  /// Drops the banner, sets the network up anew and prepares another. It sends no signal: the
  /// caller puts the layout back.
  void reset();

  /// Shows one if the running scene has a place for it, and the player isn't free of them.
  void showIfNeed();
  /// In any scene. The given one is used only when none is held.
  void showSpecificBanner(const Ref<AdBanner>& banner) { show(banner); }
  /// While it is set, requests to show one are ignored.
  bool isRestrict = false;

  void hideTopBanner();
  /// The player has bought the ads away.
  void hideAllAd();
  /// The next request takes the next kind.
  void hideCurrentBannerAndDispose();
  // Off the screen and on again, without a signal or a move of the game.
  void pauseBanner();
  void resumeBanner();

  // These tell of banners at the top too. The game has moved before the plain ones come.
  Signal<> sigShowBottomBannerFirst, sigShowBottomBanner;
  Signal<> sigHideBottomBannerFirst, sigHideBottomBanner;
  Signal<> sigSuicideBottomBanner;  // it has ended itself, and another follows

  bool isShowBanner() const { return isCurrentShowBanner_ && banner_; }
  /// The part of the stage that the held banner takes, or would take.
  std::optional<QRectF> adAreaSize() const;
  // How much of the game can't be seen at that edge; 0 without a banner.
  double topBannerOverlapHeight() const;
  double bottomBannerOverlapHeight() const;
  /// For what stands at the left edge, which a banner further right leaves free.
  double leftBottomBannerOverlapHeight() const;
  /// Whether a banner at the bottom hides what stands there.
  bool checkOverlapBottomBanner(double stageY) const;

 protected:
  void setUp() override;

 private:
  enum class Kind : std::uint8_t { Network, Own, Blank };

  void initializeCandidateBanner();
  Ref<AdBanner> getNextBanner();
  void preload();
  void show(const Ref<AdBanner>& wanted = nullptr);
  void onLoaded();
  void onSuccess();
  void onFailure();
  void onSuicide();
  void onChangeScene();
  void onResized();
  void hide();
  void dropBanner();
  bool showsAtBottom() const;

  std::vector<Kind> candidates_;  // not yet tried in this round
  Ref<AdBanner> banner_;          // owns the callbacks that wait for it, so none outlives it
  Ref<Container> ground_ = make<Container>();  // the black below and beside it
  bool initialized_ = false;
  bool isNeedShowBanner_ = false, isCurrentShowBanner_ = false, isInPreparing_ = false;
};
