/*
 * Watches on the stage's frames how long ago the watch was started, and ends the program once the
 * time is up and the game is in the background. The way to end it can be replaced, and both the
 * watch and a direct exit use it.
 */
#include "helper/system/AppTerminater.h"

#include "helper/system/QextApplicationUtil.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/Application.h"
#include "util/LocalLogUtil.h"

namespace {
PerProgram<std::function<void()>> exitGame = Application::quit;
}

AppTerminater& AppTerminater::instance() {
  // Never deleted, so it isn't torn down when the program ends.
  static auto* instance = new PerProgram<Ref<AppTerminater>>(make<AppTerminater>());
  return **instance;
}

void AppTerminater::exit() {
  exitGame();
}

void AppTerminater::setExit(std::function<void()> exit) {
  exitGame = std::move(exit);
}

void AppTerminater::start() {
  // Reading the flag clears it, so just one start is skipped.
  if (std::exchange(blockAtOnce, false)) return;
  LocalLogUtil::log("____start AppTerminater");
  startTime_ = Clock::epochMs();
  // The stage's own frames go on in the background; those of the actors don't.
  Stage::get().sigFrame.add(this, &AppTerminater::check);
}

void AppTerminater::finish() {
  LocalLogUtil::log("____finish AppTerminater");
  Stage::get().sigFrame.remove(this, &AppTerminater::check);
}

void AppTerminater::check() {
  qint64 gap = Clock::epochMs() - startTime_;
  LocalLogUtil::log("gap=" + QString::number(gap));
  // The three minutes, 180000 ms, run from `start`.
  if (gap < TIME || !QextApplicationUtil::isBackGround()) return;
  LocalLogUtil::log("_______terminate app");
  exitGame();
}
