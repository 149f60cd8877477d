/*
 * Moves the character that the script addresses, in three ways: walks and runs that the `Chara`
 * does itself, straight moves by a `MoveObjectActor` from the runtime, and jumps that set the
 * position at once. A walk or run first removes the straight move. Of these commands only
 * `WaitMoveCommand` puts the script to sleep, so a script that must see a walk end puts that one
 * after it.
 */
#include "script/commands/MoveCommands.h"

#include <cmath>

#include "model/player/UserData.h"
#include "platform/stage/Stage.h"
#include "scenes/room/Chara.h"
#include "scenes/room/MoveObjectActor.h"
#include "script/ScriptCommandHelper.h"
#include "script/ScriptRuntime.h"

namespace {

/// A straight move of no time at all would never end.
constexpr double ShortestMove = 0.001;

}  // namespace

void WalkYokoCommand::act(Chara& chara, int x) {
  removeMoveObjectActor();
  chara.walkYoko(x);
}

void WalkTateCommand::act(Chara& chara, int y) {
  removeMoveObjectActor();
  chara.walkTate(toY(y));
}

void RunYokoCommand::act(Chara& chara, int x) {
  removeMoveObjectActor();
  chara.runYoko(x);
}

void RunTateCommand::act(Chara& chara, int y) {
  removeMoveObjectActor();
  chara.runTate(toY(y));
}

void WalkRightSideCommand::act(Chara& chara) {
  removeMoveObjectActor();
  chara.walkYoko(ScriptCommandHelper::getRightSideX(&chara));
}

void WalkLeftSideCommand::act(Chara& chara) {
  removeMoveObjectActor();
  chara.walkYoko(ScriptCommandHelper::getLeftSideX(&chara));
}

// A target that stands still sends no signal to wait for, so the script isn't put to sleep at all.
void WaitMoveCommand::act(Chara& chara) {
  if (!chara.isWalking()) return chara.cancelDispatchSigCompleteMove();
  sleep();
  chara.sigCompleteMove.addOnce(this, &WaitMoveCommand::wake);
  // A walk that is broken off sends no signal.
  Stage::get().sigFrame.add(this, [this, walker = Ref(&chara)] {
    if (!walker->mc || !walker->isWalking()) wake();
  });
}

void SetActionAfterCompleteMove::act(Chara& chara, QString action) {
  chara.actionAfterCompleteMove = std::move(action);
}

void ChangeWalkSpeedCommand::act(Chara& chara, double ratio) {
  // Written as a negated comparison so that NaN fails too.
  if (!(ratio * Chara::WALK_SPEED_TATE >= 1)) return fault("at that speed nobody would arrive");
  chara.changeWalkSpeed(std::min(ratio, 1000.0));
}

void MovePointCommand::act(Chara& chara, int px, int py, double vx, double vy) {
  double y = Chara::adjustYNoOverlapBanner(toY(py));
  double distance = std::hypot(px - chara.x(), y - chara.y());
  // Scripts are timed to this odd speed, which is 10 × √2 × v for two equal values.
  double seconds = distance * vy * vy / (10 * vx * vx * std::hypot(vx, vy));
  // A vx of 0 divides by zero and gives infinity or NaN. Otherwise, with vx 3 and vy 4, a distance
  // of 450 takes 450 × 16 / (10 × 9 × 5) = 16 seconds.
  if (!std::isfinite(seconds)) return fault("at that speed nobody would arrive");
  Ref<MoveObjectActor> move = runtime()->addMoveObjectActor();
  move->startMovePoint(&chara, px, y, std::max(seconds, ShortestMove));
  move->sigCompleteMove.addOnce(this, [this] {
    // The target is asked for again at the end, so the signal goes out on whomever the script
    // addresses by then.
    if (Ref<Chara> addressed = target()) addressed->sigCompleteMove.dispatch();
  });
}

void MoveTimeCommand::act(Chara& chara, double vx, double vy, double time) {
  if (time > 0) runtime()->addMoveObjectActor()->startMoveTime(&chara, 3 * vx, 3 * vy, time);
}

void SetPomulPartyPosCommand::run(int goalX, int goalY, int startX, int startY, double time,
                                  QString action) {
  Ref<Chara> pomul = runtime()->targetSelector->pomul();
  if (!pomul) return;
  double y = Chara::adjustYNoOverlapBanner(toY(goalY));
  // Without work to come from, it stands on its goal at once, and the start and the time go
  // unused.
  if (!UserData::viewer()->isWorking()) {
    pomul->setPosition(goalX, y);
    return pomul->setAction(action);
  }
  pomul->autoScale = false;
  pomul->setPosition(startX, toY(startY));
  // The action is set later, not in this call. From x 0 to 100 it is "run_right"; an equal x gives
  // "run_left".
  Futures::later().then(this, [=] { pomul->setAction(goalX > startX ? "run_right" : "run_left"); });
  Ref<MoveObjectActor> move = runtime()->addMoveObjectActor();
  move->startMovePoint(pomul, goalX, y, std::max(time, ShortestMove));
  move->sigCompleteMove.addOnce(this, [=] {
    // The lambda keeps the creature alive, but it may have left its parent or lost its clip during
    // the run.
    if (pomul->parent() && pomul->mc) pomul->setAction(action);
  });
}

void SetXCommand::act(Chara& chara, int x) {
  chara.setX(x);
}

void SetYCommand::act(Chara& chara, int y) {
  chara.setY(Chara::adjustYNoOverlapBanner(toY(y)));
}

void AddXCommand::act(Chara& chara, int x) {
  chara.setX(chara.x() + x);
}

void AddYCommand::act(Chara& chara, int y) {
  // No `toY` here: the argument is a difference, and the character's own y is already the room's.
  chara.setY(Chara::adjustYNoOverlapBanner(chara.y() + y));
}

void SetRightSideCommand::act(Chara& chara) {
  chara.setX(ScriptCommandHelper::getRightSideX(&chara));
}
