#pragma once

#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"

/// The valentine level and the way to the next one, 320 × 72.
/// `ValentineUtil::refreshValentineLevelView` fills it.
class ValentineLevelView : public ViewOf<ValentineLevelView> {
 public:
  static constexpr auto File = "valentine/level.svg";

  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
};
