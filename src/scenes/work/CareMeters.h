#pragma once

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "service/UserDataService.h"
#include "ui/component/Meter.h"

/// The creature's hunger, cleanliness and fatigue, for the bar of a screen.
class CareMeters : public ViewOf<CareMeters> {
 public:
  static constexpr auto File = "work/meters.svg";

  /// Also when the record is caught up.
  void show() {
    meterFood->attachTextField(find<Text>("tfMeterFood"));
    meterBath->attachTextField(find<Text>("tfMeterBath"));
    meterTired->attachTextField(find<Text>("tfMeterTired"));
    read();
    $userData().sigCatchUp.add(this, &CareMeters::read);
  }

  Part<Meter> meterFood{this, "meterFood"}, meterBath{this, "meterBath"},
      meterTired{this, "meterTired"};

 private:
  void read() {
    const UserData& player = *UserData::viewer();
    meterFood->initialize(player.hungry, 100);
    meterBath->initialize(player.clean, 100);
    meterTired->initialize(player.fatigue, 100);
  }
};
