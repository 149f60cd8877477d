#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/window/SlidingPanel.h"
#include "zel/ui/component/TmButton.h"

class GiftComponent;
class LoaderWrapperPool;
class TravelInfo;

/// Tells of the chosen destination, and has the three ways to pay for it. Fill it, then open it.
class TravelInfoPanel : public ViewOf<TravelInfoPanel>, public SlidingPanel {
 public:
  static constexpr auto File = "travel/info_panel.svg";

  TravelInfoPanel();
  ~TravelInfoPanel() override;

  Part<TmButton> btnGoByKMoney{this, "btnGoByKMoney"}, btnGoByMile{this, "btnGoByMile"},
      btnGoFree{this, "btnGoFree"}, btnClose{this, "btnClose"};

  void fill(const Ref<TravelInfo>& info);

  void dispose() override;

 protected:
  void setUp() override;
  void setTouchable(bool touchable) override;

 private:
  void showGiftList();

  Part<Text> tfName_{this, "tfName"}, tfFatigue_{this, "info.tfFatigue"},
      tfMin_{this, "info.tfMin"}, tfMile_{this, "info.tfMile"}, tfExp_{this, "info.tfExp"};
  Part<CachedTextField> ctfLimited_{this, "ctfLimited"}, ctfDailyCount_{this, "ctfDailyCount"};
  Part<Container> giftPlace_{this, "giftPlace"};
  Ref<GiftComponent> gifts_;
  Ref<LoaderWrapperPool> pool_;
  Ref<TravelInfo> info_;
};

/// Beside the valentine party's panel: the ways to its room and to who might come.
class ValentineEventMiniPanel : public ViewOf<ValentineEventMiniPanel>, public SlidingPanel {
 public:
  static constexpr auto File = "travel/valentine_panel.svg";

  ValentineEventMiniPanel()
      : SlidingPanel(this, {.outside{560, 640}, .inside{560, 560}, .seconds = 0.3}) {}

  Part<Container> level{this, "level"};

 protected:
  void setUp() override;
  void setTouchable(bool touchable) override;

 private:
  Part<TmButton> btnGuest_{this, "btnGuest"}, btnRoom_{this, "btnRoom"};
};
