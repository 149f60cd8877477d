#pragma once

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/Meter.h"

/// Hunger, cleanliness and fatigue, for the bar of a screen.
class CareMeters : public ViewOf<CareMeters> {
 public:
  static constexpr auto File = "work/meters.svg";

  void show(const UserData& player) {
    fill(*meterFood, "tfMeterFood", player.hungry);
    fill(*meterBath, "tfMeterBath", player.clean);
    fill(*meterTired, "tfMeterTired", player.fatigue);
  }

  Part<Meter> meterFood{this, "meterFood"}, meterBath{this, "meterBath"},
      meterTired{this, "meterTired"};

 private:
  void fill(Meter& meter, const char* textName, int value) {
    meter.attachTextField(find<Text>(textName));
    meter.initialize(value, 100);
  }
};
