/*
 * Ties the airport's drawing to typed members, so that the scene reaches buttons, texts and meters
 * without searching for them by name. The strings have to agree with the names in the drawing, and
 * a change there needs one here. The last two containers are filled by the scene, one with
 * destination buttons, the other with panels and the mini creature.
 */
#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TmButton.h"

class AirportSceneView : public ViewOf<AirportSceneView> {
 public:
  static constexpr auto File = "travel/airport.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btnAddKMoney{this, "btnAddKMoney"};
  Part<CachedTextField> ctfLevel{this, "levelComponent.ctfLevel"},
      ctfLevelMeter{this, "levelComponent.ctfLevelMeter"};
  Part<Meter> meterLevel{this, "levelComponent.meterLevel"}, meterTired{this, "meterTired"};
  Part<Text> tfMeterTired{this, "tfMeterTired"};
  Part<CachedTextField> ctfKmoney{this, "ctfKmoney"}, ctfMile{this, "ctfMile"};

  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Node> pagePlate{this, "pagePlate"};

  Part<Node> kurage{this, "kurage"};
  Part<Container> kurageFukidashi{this, "kurageFukidashi"};

  // Empty, from the back to the front.
  Part<Container> destinations{this, "destinations"}, panels{this, "panels"};
};
