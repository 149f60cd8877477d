#pragma once

#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"

/// A guest's name and level, and the way to his next one. `GuestHelper::refreshLevelView` fills it.
class GuestLevelView : public ViewOf<GuestLevelView> {
 public:
  static constexpr auto File = "party/guest_level.svg";

  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfName{this, "ctfName"},
      ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
};
