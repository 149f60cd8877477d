#pragma once

#include "scenes/room/modes/RoomMode.h"
#include "scenes/room/modes/ScrollModeView.h"

class ScrollUiHelper;

/// The player looks at the sides of a room that his screen doesn't show. It stays where he leaves
/// it.
class ScrollMode : public ScrollModeView, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;

 protected:
  void setUp() override;

 private:
  void avoidBanner();

  Ref<ScrollUiHelper> helper_;
};
