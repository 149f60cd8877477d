#include "scenes/room/IdleLoop.h"

#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptRuntime.h"
#include "script/commands/MoveCommands.h"
#include "script/commands/StageCommands.h"

namespace {

/// A tap may cut a pastime short before it has put back its own pace and light.
void undoPastime(CharaRoomScene& room, const Script& pastime) {
  for (const Ref<Command>& command : pastime.commands) {
    if (command.as<ChangeWalkSpeedCommand>() && room.pomul()) room.pomul()->changeWalkSpeed(1);
    if (command.as<FadeOutCommand>()) room.roomContainer()->dropFade(0.2);
  }
}

}  // namespace

void IdleLoop::start() {
  isOn_ = true;
  if (!room_->scriptRuntime->currentScript()) return loadNext();
  room_->scriptRuntime->resume();
  awaitEnd();
}

void IdleLoop::pause() {
  isOn_ = false;
  room_->scriptRuntime->pause();
}

void IdleLoop::loadNext() {
  if (!isOn_ || std::exchange(isLoading_, true)) return;
  load_().then(this, &IdleLoop::play, [this] {
    // The player hasn't asked for it, so he isn't told; the next draw is another one.
    isLoading_ = false;
    room_->delay(this, 1, &IdleLoop::loadNext);
  });
}

void IdleLoop::play(const Ref<Script>& script) {
  isLoading_ = false;
  if (!isOn_) return;
  if (!room_->scriptRuntime->currentScript()) {
    sendOthersAway();
    room_->scriptRuntime->run(script);
    script->sigComplete.addOnce(this,
                                [this, pastime = script.get()] { undoPastime(*room_, *pastime); });
  }
  awaitEnd();
}

void IdleLoop::awaitEnd() {
  ScriptRuntime& runtime = *room_->scriptRuntime;
  runtime.sigComplete.removeOwner(this);
  runtime.sigInterrupted.removeOwner(this);
  runtime.sigComplete.addOnce(this, &IdleLoop::loadNext);
  runtime.sigInterrupted.addOnce(this, &IdleLoop::sendOthersAway);
}

void IdleLoop::sendOthersAway() {
  room_->roomContainer()->removeCharasExcludesMainChara();
}
