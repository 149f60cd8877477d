#pragma once

#include "script/Script.h"

class ChoicedWork;
class ScriptRuntime;
class WorkInfo;

/// The creature is sent to a job. `WorkReturnScripts` brings it home.
class WorkScripts {
 public:
  WorkScripts() = delete;

  // It sets out, and the room gives way to the job's scene.
  // To come.
  static Ref<Script> createWorkScript(const Ref<WorkInfo>&) { return make<Script>(); }
  static Ref<Script> createCoopWorkScript(const Ref<ChoicedWork>&, ScriptRuntime*) {
    return make<Script>();
  }

  // It says why it can't.
  static Ref<Script> createTooHungryScript();
  static Ref<Script> createTooDirtyScript();
  /// Queues the window with the ways to be rid of fatigue.
  static Ref<Script> createTooTiredScript();
};
