#pragma once

#include "scenes/deco/modes/EditorMode.h"
#include "scenes/room/modes/ScrollModeView.h"

class ScrollUiHelper;

/// The player pans the room to get at its sides. It stays where he leaves it.
class ScrollDecoMode : public ScrollModeView, public EditorMode {
 public:
  void enterMode() override;
  void exitMode() override;

 protected:
  void setUp() override;

 private:
  Ref<ScrollUiHelper> helper_;
};
