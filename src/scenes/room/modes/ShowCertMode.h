#pragma once

#include "async/Future.h"
#include "scenes/room/modes/RoomMode.h"
#include "util/waiting/LoadingIcon.h"
#include "util/waiting/WaitSwitch.h"

/// Awards the certificates that wait to be shown. At home it then stacks the talks that
/// the server has granted with them. The script runtime stays paused for the next mode.
class ShowCertMode : public Object, public RoomMode {
 public:
  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 50; }

 private:
  void loadCertScripts();
  Future<> stackCertScript(const QString& name);

  bool pausedAnimation_ = false;
  WaitSwitch<LoadingIcon> loadingIcon_;
};
