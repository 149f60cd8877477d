#include "helper/system/GameStart.h"

#include <map>

#include "model/PerRun.h"

namespace {

PerRun<GameStart::Stage> present{GameStart::Loading};
PerRun<std::map<GameStart::Stage, Completer<>>> waits;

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
  Future<> wait = (*waits)[stage].future();
  settleWaits();
  return wait;
}

void GameStart::reach(Stage stage) {
  if (stage <= *present) return;
  *present = stage;
  settleWaits();
}

void GameStart::fail() {
  *present = Failed;
  settleWaits();
}
