#pragma once

#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"
#include "zel/ui/component/TmButton.h"

/// A guest's room at rest: he passes the time, and goes on with that under the menu, which a tap
/// opens. On a round of stroking there is the way to the next room, if the player has the power for
/// it. In a memory there are no taps and no camera.
class GuestCharaFreeMode : public ViewOf<GuestCharaFreeMode>, public RoomMode {
 public:
  static constexpr auto File = "guest/free_mode.svg";

  void enterMode() override { resume(); }
  void exitMode() override;
  void pause() override;
  void resume() override;

 protected:
  void setUp() override;

 private:
  void openMenu();

  Part<TmButton> btnCamera{this, "btnCamera"}, btnNademawari{this, "NextStrokeButton"};
};
