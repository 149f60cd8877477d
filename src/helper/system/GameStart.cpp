/*
 * Keeps the run's stage and one Completer for each stage that somebody has asked about. Moving on
 * and failing both store the stage first and then settle the waits.
 */
#include "helper/system/GameStart.h"

#include <map>

#include "model/PerRun.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

PerRun<GameStart::Stage> present{GameStart::Loading};
PerRun<std::map<GameStart::Stage, Completer<>>> waits;
PerRun<QDateTime> begun;

void settleWaits() {
  for (auto& [stage, wait] : *waits) {
    if (*present == GameStart::Failed) {
      wait.completeError(Error("no start"));
    } else if (*present >= stage) {
      wait.complete();
    }
  }
}

}  // namespace

GameStart::Stage GameStart::stage() {
  return *present;
}

Future<> GameStart::reached(Stage stage) {
  // The wait is entered before the settling, so a stage already reached completes it at once.
  Future<> wait = (*waits)[stage].future();
  settleWaits();
  return wait;
}

bool GameStart::isBefore(const QDateTime& day) {
  // Begun on the 5th, this is true for the 6th and false for the 4th or later on the 5th.
  return stage() == Begun && *begun < day && !DateUtil::isSameDay(*begun, day);
}

void GameStart::reach(Stage stage) {
  if (stage <= *present) return;
  *present = stage;
  if (stage == Begun) *begun = GameClock::now();
  settleWaits();
}

void GameStart::fail() {
  *present = Failed;
  settleWaits();
}
