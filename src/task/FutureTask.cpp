/*
 * Keeps a task alive from `start` until it completes, fails or is disposed of, by a strong
 * reference in `runningTasks`. Both regular ends pass through `leave` before the future settles.
 */
#include "task/FutureTask.h"

#include "async/Futures.h"
#include "model/PerRun.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

std::vector<Ref<FutureTask>>& runningTasks() {
  static auto* tasks = new PerProgram<std::vector<Ref<FutureTask>>>;
  return *tasks;
}

}  // namespace

Future<Value> FutureTask::start(const Value& input) {
  Ref self(this);
  // Must come before `run`, which may complete the task at once and then expects to find it
  // listed.
  runningTasks().push_back(self);
  Ref<Scene> scene = Director::frontScene();
  if (scene && !outlivesScene()) {
    scene->takeAlong(this);
  } else {
    ::run()->keep(self);
  }
  run(input);
  return done_.future();
}

Future<> FutureTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}

void FutureTask::complete(const Value& result) {
  // `leave` may drop the last other reference, and `done_` is still needed after it.
  Ref self(this);
  leave();
  done_.complete(result);
}

void FutureTask::fail(const Error& error) {
  Ref self(this);
  leave();
  done_.completeError(error);
}

void FutureTask::follow(const AnyFuture& step) {
  step.then(this, [this] { complete(); }, &FutureTask::fail);
}

void FutureTask::leave() {
  if (auto guard = kept<TouchGuard>()) guard->release();
  std::erase(runningTasks(), this);
}

void FutureTask::dropCallbacks() {
  Ref self(this);
  // A task that has already ended is no longer listed, so a settled future isn't abandoned.
  if (std::erase(runningTasks(), this) > 0) done_.abandon();
  Object::dropCallbacks();
}
