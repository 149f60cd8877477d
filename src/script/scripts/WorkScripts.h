#pragma once

#include "script/Script.h"

class ChoicedWork;
class WorkInfo;

/// The creature is sent to a job, or called back from it; `WorkReturnScripts` brings it home with
/// its pay. These play in the home room. They make their call themselves and can be skipped once it
/// has succeeded; when it fails they end in the error screen.
class WorkScripts {
 public:
  WorkScripts() = delete;

  // It sets out, and the room gives way to the job's scene.
  static Ref<Script> createWorkScript(const Ref<WorkInfo>& info);
  /// By the friend badge while that lasts, else by the petit one.
  static Ref<Script> createCoopWorkScript(const Ref<ChoicedWork>& choicedWork);

  /// Of the job that it is at now.
  static Ref<Script> createCancelWorkScript();

  // It says why it can't.
  static Ref<Script> createTooHungryScript();
  static Ref<Script> createTooDirtyScript();
  /// Queues the window with the ways to be rid of fatigue.
  static Ref<Script> createTooTiredScript();

 private:
  static Ref<Script> creatNaishokuScript(const Ref<WorkInfo>& info);
  static Ref<Script> createStartKobitoWorkScript(const Ref<WorkInfo>& info,
                                                 const Ref<ChoicedWork>& choicedWork = nullptr);
  static Ref<Script> createCancelKobitoWorkScript();
};
