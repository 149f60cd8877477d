#pragma once

#include "model/activity/Work.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/WorkReturnScripts.h"

/// Celebrates a higher rank at a job. Who breaks that off sees it again when he next comes home.
class WorkRankupMode : public Object, public RoomMode {
 public:
  /// Where he has it; null when no new rank waits to be told.
  static inline PerPlayer<Ref<WorkInfo>> job;

  void enterMode() override {
    if (!*job) return room()->exitCurrentMode();
    ScriptHelper::disableUi();
    ScriptRuntime& runtime = *charaRoom()->scriptRuntime;
    int rank = UserData::viewer()->getOrCreateWorkRank(**job)->getRank();
    runtime.run(WorkReturnScripts::createWorkRankUpScript(*job, rank));
    runtime.sigComplete.addOnce(this, [this] {
      *job = nullptr;
      room()->exitCurrentMode();
    });
  }
  void exitMode() override {
    dropCallbacks();
    ScriptHelper::enableUi();
  }
  int priority() const override { return 10000; }
  bool onlyMyRoom() const override { return true; }
};
