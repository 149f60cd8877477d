/*
 * Steps through the commands of one script, driven by the frame update that `resume` sets and
 * `pause` clears. `run` first ends what still plays, then clears what the old run left;
 * `updateExecute` goes on until a command breaks the loop or none is left, which leads to `end`.
 * Listeners and commands may call back into `run` in the middle of this, so the current script is
 * taken out of its field before it is finalised and looked up afresh after a command.
 */
#include "script/ScriptRuntime.h"

#include "model/DebugConfig.h"
#include "model/player/ChangeValues.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "scenes/home/RunScriptScene.h"
#include "scenes/room/MoveObjectActor.h"
#include "scenes/room/RoomContainerBase.h"

ScriptRuntime::ScriptRuntime(ScriptExecutable* host)
    : targetSelector(make<TargetSelector>(host)), talkHelper(make<TalkHelper>(targetSelector)) {}

ScriptRuntime::~ScriptRuntime() {
  if (currentScript_) currentScript_->unbind();
  if (current_ == this) current_ = nullptr;
}

void ScriptRuntime::setUp() {
  InvisibleActor::setUp();
  current_ = this;
}

void ScriptRuntime::run(const Ref<Script>& script) {
  Ref<Script> next = script;  // the caller's may change under the listeners' hands
  // Set before anything is cleared away, as `removeSpeakFukidashi` takes the current target's
  // balloon alone.
  targetSelector->currentId = 0;
  removeMoveObjectActor();
  if (currentScript_) {
    sigInterrupted.dispatch();
    end();
  }
  // A listener may have started another one.
  if (auto other = std::exchange(currentScript_, nullptr); other && other != next)
    other->finalize();

  // Dropped here and not in `end`, so that listeners of `sigComplete` can still read the report of
  // the run.
  updateValues_ = nullptr;
  changeValues = nullptr;
  waitForFuture = false;
  futureError.reset();
  currentScript_ = next;
  next->initialize(*this);
  wakeup();
  if (Ref<Chara> pomul = targetSelector->pomul()) {
    pomul->stopMove();
    pomul->removeEmotion();
    pomul->sigCompleteMove.removeAll();
  }
  talkHelper->removeTalkFukidashi();
  talkHelper->removeSpeakFukidashi();
  resume();
}

void ScriptRuntime::updateExecute() {
  if (!Director::runningScene().as<ScriptExecutable>()) return;
  breakLoop_ = false;
  auto hasNext = [this] { return currentScript_ && currentScript_->hasNext(); };
  for (int count = 0; count < MAX_COMMANDS_A_FRAME && !breakLoop_ && hasNext(); ++count) {
    Ref<Script> script = currentScript_;  // a command may start another one
    // The position moves on before the command runs: `nextFrame` can then step back to it, and a
    // jump made by the command stands. The local reference keeps the command alive, since `end`
    // clears `executed_`.
    Ref<Command> command = executed_ = script->commands[script->pos_++];
    if (command) command->execute();
  }
  // With five commands the last one runs with the position at 5, so the script ends in this frame,
  // unless `nextFrame` has put it back to 4.
  if (!hasNext()) end();
}

void ScriptRuntime::end() {
  // A listener may let go of the last other reference to this runtime.
  Ref<ScriptRuntime> self = this;
  isRunning_ = false;
  executed_ = nullptr;
  if (auto script = std::exchange(currentScript_, nullptr)) script->finalize();
  if (!currentScript_) tidyUp();  // unless a listener of that script has started the next
  sigComplete.dispatch();
}

void ScriptRuntime::tidyUp() {
  if (Ref<Chara> pomul = targetSelector->pomul()) pomul->removeEmotion();
  talkHelper->removeSpeakFukidashi();
  changeValues = nullptr;
  removeMoveObjectActor();
  Ref<Scene> scene = targetSelector->scene();
  if (scene.as<MyRoomScene>() && !scene.as<RunScriptScene>()) {
    auto room = targetSelector->scriptExecutableScene()->roomContainer();
    if (room) room->removeAllAdditionalChara();
  }
  clearUpdateFunc();
}

void ScriptRuntime::pause() {
  isRunning_ = false;
  clearUpdateFunc();
}

void ScriptRuntime::resume() {
  isRunning_ = true;
  setUpdateFunc(&ScriptRuntime::updateExecute);
}

void ScriptRuntime::go(const Label& label) {
  if (currentScript_) currentScript_->go(label);
}

void ScriptRuntime::sleep(double seconds) {
  Actor::sleep(seconds);
  breakLoop_ = true;
}

void ScriptRuntime::nextFrame() {
  if (currentScript_ && currentScript_->pos_ > 0) --currentScript_->pos_;
  breakLoop_ = true;
}

const Ref<UpdateValues>& ScriptRuntime::updateValues() {
  if (updateValues_) return updateValues_;
  // Filled from the script once, at the first call in a run; later changes to the script's fields
  // don't reach it.
  updateValues_ = make<UpdateValues>();
  if (const Ref<Script>& script = currentScript_) {
    if (script->completeNoticeId != -1) updateValues_->lastNoticeId = script->completeNoticeId;
    updateValues_->script = script->completeCertScriptName;
  }
  if (DebugConfig::isDevelopScriptMode) updateValues_->setFlag(FlagId::NO_TALK);
  return updateValues_;
}

Ref<MoveObjectActor> ScriptRuntime::addMoveObjectActor() {
  auto move = moves_.emplace_back(make<MoveObjectActor>());
  move->sigCompleteMove.addOnce(this, [this, done = move.get()] {
    Director::removeActor(done);
    std::erase(moves_, done);
  });
  Director::addActor(move);
  return move;
}

void ScriptRuntime::removeMoveObjectActor(const Chara* chara) {
  std::erase_if(moves_, [&](const Ref<MoveObjectActor>& move) {
    if (chara && move->target != chara) return false;
    move->stopMove();
    Director::removeActor(move);
    return true;
  });
}

void ScriptRuntime::dispose() {
  pause();
  executed_ = nullptr;
  if (auto script = std::exchange(currentScript_, nullptr)) script->finalize();
  removeMoveObjectActor();
  talkHelper->dispose();
  // A runtime that was set up later keeps its place.
  if (current_ == this) current_ = nullptr;
  data = {};
  InvisibleActor::dispose();
}
