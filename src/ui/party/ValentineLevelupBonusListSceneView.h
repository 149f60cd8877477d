#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// The bar over the list of an event's levels, for the valentine event and the party events.
class ValentineLevelupBonusListSceneView : public ViewOf<ValentineLevelupBonusListSceneView> {
 public:
  static constexpr auto File = "party/level_list.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};
