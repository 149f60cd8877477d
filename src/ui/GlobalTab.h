#pragma once

#include <array>

#include "platform/art/View.h"
#include "zel/core/NavigationBar.h"
#include "zel/ui/component/TmButton.h"

class Clip;

/// The bar at the right edge that leads to the main places of the game. There is one, in the layer
/// above the scenes; these show, hide and disable it as they come to the front. While it is
/// disabled it's dark.
class GlobalTab : public ViewOf<GlobalTab>, public NavigationBar {
 public:
  static constexpr auto File = "global_tab.svg";
  static constexpr double VIEW_WIDTH = 106;

  static GlobalTab& instance();
  static bool alreadyInitialized();

  Part<Node> border{this, "border"}, bgFill{this, "bgFill"};
  Part<TmButton> btnHome{this, "btnHome"}, btnShop{this, "btnShop"}, btnFriend{this, "btnFriend"},
      btnNademawari{this, "btnNademawari"}, btnEtc{this, "btnEtc"};

  Node& view() override { return *this; }
  /// To the screen's edge, once, or again when forced.
  void initializePosition() override { initializePosition(false); }
  void initializePosition(bool forced);
  void initialize() override;

  bool enable() const override { return enable_; }
  void setEnable(bool enable) override;
  /// While it's set, nothing enables the bar.
  bool forcedEnableFalse = false;
  /// While it's set, the disabled bar stays bright.
  bool disableEndark = false;
  /// Until the next change of scene.
  void disableEndarkAtOnce();
  void endark(bool flag);

  /// After something that unlocks buttons, and after news from the shops.
  void refreshEnabled();
  void refreshBalloon();
  /// The player may go on a round of stroking.
  static bool isEnableNademawari();

  void refreshTouchArea() override;
  /// Every button back in its first place.
  void resetLayout();
  /// The buttons alone go; for tests of the outings.
  void forceHide();
  /// Makes it narrower, with smaller buttons and without its border.
  void shorten();

  /// It outlives the screens and layers that it stands in.
  void dropCallbacks() override {}

 protected:
  void setUp() override;
  void onVisibleChanged() override;

 private:
  std::array<TmButton*, 5> buttons() const;
  void updateTouchAreas();
  void makeRoom(double bannerHeight);
  void layOutAgain();
  void goHome();
  void goStroking();

  std::array<QPointF, 5> homes_;
  Ref<Clip> balloon_;
  Ref<Node> dark_;
  bool enable_ = false;
  bool initialized_ = false;
  bool placed_ = false;
};
