#pragma once

#include "scenes/room/modes/RoomMode.h"
#include "util/waiting/LoadingIcon.h"
#include "util/waiting/WaitSwitch.h"

/// Plays the room's stacked scripts one after the other, those that come meanwhile too. It waits
/// for one that is still loading, and passes over one that has failed to.
class ScriptMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 500; }

 private:
  void playNext();
  void startFirst();

  WaitSwitch<LoadingIcon> loadingIcon_;
};
