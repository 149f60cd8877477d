/*
 * Starts steps that run while the script goes on, and waits for them. `FutureCommand` and
 * `UpdateValuesCommand` hand theirs to `startStep`; `WaitFutureCommand` then reads `waitForFuture`
 * and `futureError` from the runtime.
 */
#include "script/commands/StepCommands.h"

#include "script/ScriptRuntime.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"

void FutureCommand::execute() {
  AnyFuture step = func_();
  startStep(step, showIcon_, ignoreError_);
  if (runtime() && handleErrorFunc_) step.onError(this, handleErrorFunc_);
}

void CallFunctionCommand::execute() {
  if (double seconds = func_(); seconds > 0) sleep(seconds);
}

void WaitFutureCommand::run(bool terminateAtError) {
  if (runtime()->waitForFuture) return runtime()->nextFrame();
  if (!runtime()->futureError) return;
  Error error = *runtime()->futureError;
  sleep();
  DisplayErrorUtil::show(error).then(this, [=, this] {
    // With `terminateAtError` this command never wakes the script; the error scene takes over.
    terminateAtError ? TransitSceneUtil::transitErrorScene(error, /*isTold=*/true) : wake();
  });
}

void UpdateValuesCommand::run(QString, int) {
  startStep($userData()
                .talk(runtime()->updateValues())
                .then(this, [this](const Ref<ChangeValues>& changes) {
                  // Kept in the runtime for later commands that show what has changed.
                  runtime()->changeValues = changes;
                }));
}
