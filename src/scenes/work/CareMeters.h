/*
 * Ties three meters of one drawing to fields of `UserData`, handed over as member pointers so that
 * one helper serves them all. The meters follow nothing until `show` is called, so whoever adds
 * the view has to call it.
 */
#pragma once

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/Meter.h"

/// The creature's hunger, cleanliness and fatigue, for the bar of a screen.
class CareMeters : public ViewOf<CareMeters> {
 public:
  static constexpr auto File = "work/meters.svg";

  void show() {
    follow(*meterFood, "tfMeterFood", &UserData::hungry);
    follow(*meterBath, "tfMeterBath", &UserData::clean);
    follow(*meterTired, "tfMeterTired", &UserData::fatigue);
  }

  Part<Meter> meterFood{this, "meterFood"}, meterBath{this, "meterBath"},
      meterTired{this, "meterTired"};

 private:
  void follow(Meter& meter, const char* textName, int UserData::* value) {
    meter.attachTextField(find<Text>(textName));
    meter.follow(value);
  }
};
