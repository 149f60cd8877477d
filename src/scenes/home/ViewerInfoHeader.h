#pragma once

#include "model/PerRun.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"

class ChangeValues;
class FushigiExpireContainer;
class UserData;

/// It leaves 76 × 48 free at (218, 63), beside the fatigue, for the care menu's button.
class ViewerInfoHeaderView : public ViewOf<ViewerInfoHeaderView> {
 public:
  static constexpr auto File = "home/viewer_info_header.svg";

  Part<Meter> meterFood{this, "meterFood"}, meterBath{this, "meterBath"},
      meterTired{this, "meterTired"}, meterHappy{this, "meterHappy"};
  Part<Text> tfMeterFood{this, "tfMeterFood"}, tfMeterFoodShadow{this, "tfMeterFoodShadow"},
      tfMeterBath{this, "tfMeterBath"}, tfMeterBathShadow{this, "tfMeterBathShadow"},
      tfMeterTired{this, "tfMeterTired"}, tfMeterTiredShadow{this, "tfMeterTiredShadow"},
      tfMeterHappy{this, "tfMeterHappy"}, tfMeterHappyShadow{this, "tfMeterHappyShadow"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"},
      ctfFriendPoint{this, "ctfFriendPoint"}, ctfMile{this, "ctfMile"},
      ctfKingPoint{this, "ctfKingPoint"};
  Part<Node> iconTolmi{this, "iconTolmi"}, iconKMoney{this, "iconKMoney"},
      iconFriendPoint{this, "iconFriendPoint"}, iconMile{this, "iconMile"};
  Part<Text> tfLevel{this, "tfLevel"};
  Part<Node> btnVideo{this, "btnVideo"};
};

/// How the creature is and what the player has, at the top of his room.
///
/// Each time that it is shown it reads the player's record. What changes while it shows moves the
/// counters at once, but a meter only notes its new value, and moves when a script refreshes it:
///
///     home->header->header->meterFood->refresh(true);
class ViewerInfoHeader : public Container {
 public:
  /// While it's set, showing a header leaves it as it was, for a level-up to take over from there.
  /// It outlives the room; the end of the level-up clears it.
  static inline PerRun<bool> restrainRefreshAll;

  ViewerInfoHeader();
  ~ViewerInfoHeader() override;

  Ref<ViewerInfoHeaderView> header;
  Ref<FushigiExpireContainer> fushigiExpireContainer;

  void refreshLevel();
  /// Reads the record, as when it's shown. Only at rest: a script moves the meters itself.
  void refreshAll();

 protected:
  void setUp() override;
  void onVisibleChanged() override;

 private:
  void spreadOverScreen();
  void stage(const Ref<ChangeValues>& changes, const Ref<UserData>&);

  Ref<UserData> heard_;  // whose changes it hears
};
