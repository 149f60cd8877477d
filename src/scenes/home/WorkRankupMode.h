#pragma once

#include "model/activity/Work.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/WorkReturnScripts.h"

/// Celebrates a higher rank at a job.
class WorkRankupMode : public Object, public RoomMode {
 public:
  // Set them before the mode is queued.
  Ref<WorkInfo> info;
  int rank = 0;

  void enterMode() override {
    ScriptHelper::disableUi();
    ScriptRuntime& runtime = *charaRoom()->scriptRuntime;
    runtime.run(WorkReturnScripts::createWorkRankUpScript(info, rank));
    runtime.sigComplete.addOnce(this, [this] { room()->exitCurrentMode(); });
  }
  void exitMode() override {
    dropCallbacks();
    ScriptHelper::enableUi();
  }
  int priority() const override { return 10000; }
  bool onlyMyRoom() const override { return true; }
};
