#pragma once

#include "platform/base/Object.h"
#include "scenes/room/modes/RoomMode.h"

class ExplainDecFatigueWin;

/// After the creature was too tired for a job: the room stands still under the window with the ways
/// to be rid of fatigue. The window ends the mode.
class ShowExplainDecFatigueMode : public Object, public RoomMode {
 public:
  ShowExplainDecFatigueMode();
  ~ShowExplainDecFatigueMode() override;

  void enterMode() override;
  void exitMode() override;
  bool onlyMyRoom() const override { return true; }

 private:
  void showWindow();

  Ref<ExplainDecFatigueWin> window_;
};
