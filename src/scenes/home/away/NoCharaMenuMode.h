#pragma once

#include "scenes/home/care/MenuModeView.h"
#include "scenes/room/modes/RoomMode.h"

/// The care menu of the room without the creature. It never leaves by itself, and only items and
/// decorating are open.
class NoCharaMenuMode : public MenuModeView, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override {}

  Ref<TmButton> scrollButton;

 protected:
  void setUp() override;

 private:
  void showBalloon(bool shown);
  void transitItemScene();
  void preview(const Value& choice, const Value& placeAnotherPosition);
};
