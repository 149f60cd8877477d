/*
 * Gives commands their access to the running script: whom it addresses, where it plays, and how it
 * sleeps and wakes. It all goes through `runtime_`, which is null while the script isn't played.
 */
#include "script/Command.h"

#include "scenes/room/RoomContainerBase.h"
#include "script/ScriptRuntime.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/LayoutConst.h"

Ref<Chara> Command::target() const {
  return runtime_ ? runtime_->targetSelector->target() : nullptr;
}

Ref<Script> Command::script() const {
  return runtime_ ? runtime_->currentScript() : nullptr;
}

Ref<Scene> Command::scene() const {
  return runtime_ ? runtime_->targetSelector->scene() : nullptr;
}

ScriptExecutable& Command::sceneAsScriptExecutable() const {
  // Needs a running script whose scene is a `ScriptExecutable`; there is no null check.
  return *scene().as<ScriptExecutable>();
}

Ref<RoomContainerBase> Command::room() const {
  return sceneAsScriptExecutable().roomContainer();
}

void Command::removeMoveObjectActor() const {
  if (Ref<Chara> chara = target()) runtime_->removeMoveObjectActor(chara.get());
}

int Command::toY(int y) {
  constexpr int Band = static_cast<int>(LayoutConst::PC_HEADER_HEIGHT);
  // The limit keeps the subtraction from overflowing: the smallest int comes out unchanged.
  return std::max(y, std::numeric_limits<int>::min() + Band) - Band;
}

void Command::sleep(double seconds) const {
  if (runtime_) runtime_->sleep(seconds);
}

void Command::wake() {
  dropCallbacks();
  // The callbacks are dropped even if the script has moved on.
  if (runtime_ && runtime_->standsAt(*this)) runtime_->wakeup();
}

void Command::sleepUntil(const AnyFuture& future) {
  // Sleeps first, so that a future already done finds a script to wake.
  sleep();
  future.then(this, &Command::wake, &Command::wake);
}

void Command::startStep(const AnyFuture& step, bool showIcon, bool ignoreError) {
  if (showIcon) LoadingIcon::showDuring(step);
  if (!runtime_) return;
  // Raised before `then`, so that a finished step can lower it again.
  runtime_->waitForFuture = true;
  runtime_->futureError.reset();
  step.then(
      this, [this] { runtime_->waitForFuture = false; },
      [this, ignoreError](const Error& error) {
        runtime_->waitForFuture = false;
        if (!ignoreError) runtime_->futureError = error;
      });
}

void Command::fault(const QString& what) const {
  if (Ref<Script> own = script()) own->reportFault(line, what);
}
