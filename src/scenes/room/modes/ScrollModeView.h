#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmDownPushButton.h"

/// The controls for panning a room; `ScrollUiHelper` makes them work.
class ScrollModeView : public ViewOf<ScrollModeView> {
 public:
  static constexpr auto File = "room/scroll.svg";

  Part<TmButton> btnClose{this, "btnClose"}, btnCenter{this, "btnCenter"};
  Part<TmDownPushButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"};
  Part<Node> scrollBar{this, "scrollBar"};
};
