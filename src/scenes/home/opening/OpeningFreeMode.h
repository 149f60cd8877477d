#pragma once

#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"

/// The opening room at rest: the creature lies there and mumbles, and a tap opens the menu.
class OpeningFreeMode : public ViewOf<OpeningFreeMode>, public RoomMode {
 public:
  static constexpr auto File = "tutorial/opening_free_mode.svg";

  void enterMode() override;
  void exitMode() override { stopListening(); }
  void pause() override;
  void resume() override { enterMode(); }
  bool onlyMyRoom() const override { return true; }
  bool enableChangeQueuedMode() const override { return true; }

 private:
  void keepWaiting();
  void stopListening();
};
