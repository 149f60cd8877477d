#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "ui/talk/SerifuBalloon.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TmButton.h"

/// The workshop with its keeper and his pot, and the frame of the recipe lists. What only one mode
/// shows is a view of that mode, and stands in `modeLayer`.
class AtelierSceneView : public ViewOf<AtelierSceneView>, public SerifuBalloon {
 public:
  static constexpr auto File = "atelier/atelier.svg";

  AtelierSceneView() : SerifuBalloon(this, 256) {}

  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"};
  Part<TmButton> btnAddKMoney{this, "btnAddKMoney"}, closeBtn{this, "closeBtn"};
  Part<Container> modeLayer{this, "modeLayer"};

  // The keeper and his pot.
  void actionUniverseNormal() { keeper->gotoAndStop(1); }
  void actionUniverseMaking() { keeper->gotoAndStop(2); }
  Future<> tweenTuboScale(double scaleX, double scaleY, double seconds);
  /// Between the back and the front of the pot. One of its units is 2.4 of the stage.
  Part<Container> itemContainer{this, "itemContainer"};

  // The lists.
  std::vector<Ref<TabButton>> longTabs, shortTabs;
  Part<TmButton> shortBtnArrowLeft{this, "shortBtnArrowLeft"};
  Part<TmButton> shortBtnArrowRight{this, "shortBtnArrowRight"};
  Part<TmButton> btnReturn{this, "btnReturn"}, btnSort{this, "btnSort"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Node> tray{this, "tray"}, text_no_item{this, "text_no_item"};
  Part<TmButton> btnBatchWish{this, "btnBatchWish"}, btnCancel{this, "btnCancel"};
  Part<TmButton> btnCheckAll{this, "btnCheckAll"}, btnUnCheckAll{this, "btnUnCheckAll"};
  Part<TmButton> btnBatchAddWishlist{this, "btnBatchAddWishlist"};

  static QPointF cellPlace(int slot) { return {348. + 121 * (slot % 5), 142. + 138 * (slot / 5)}; }
  static void showTab(TabButton& tab, const QString& caption);
  /// Both rows, and the buttons that come with either.
  void hideTabs();

 protected:
  void setUp() override;

 private:
  Part<Clip> keeper{this, "keeper"};
  Part<Node> tuboBack{this, "tuboBack"}, tuboFront{this, "tuboFront"};
};
