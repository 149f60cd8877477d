/*
 * Turns a script's lines about a character's pose, look and emotion into calls on the Chara that
 * the runtime's selector has as its target. SetTargetCommand changes that target for the lines
 * after it. Nearly all of them are done at once. WaitActionCommand alone puts the script to sleep,
 * and wakes it from a signal of the character or of the scene's clip observer.
 */
#include "script/commands/ActionCommands.h"

#include "scenes/room/Chara.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/ScriptRuntime.h"
#include "zel/display/MovieClipObserver.h"

void SetTargetCommand::run(int id) {
  runtime()->targetSelector->currentId = id;
}

void ActionCommand::act(Chara& chara, QString pose) {
  chara.setAction(pose);
}

void WaitActionCommand::run(int count) {
  sleep();
  // The clip is looked at 0.1 later and not in this call, so watch() judges the action that is
  // current by then.
  Futures::delayed(0.1).then(this, [this, count] { watch(count); });
}

// The script sleeps already, so each way out must wake it or leave a handler that does. Without a
// target, a room or a loop to count, it wakes at once.
void WaitActionCommand::watch(int count) {
  Ref<Chara> chara = target();
  if (!chara || !Director::runningScene().as<CharaRoomScene>()) return wake();
  if (Chara::isGraphicSymbol(chara->currentAction)) {
    if (!chara->isPlaying) return wake();
    chara->sigGraphicSymbolStop.addOnce(this, &WaitActionCommand::wake);
    return;
  }
  Ref<Clip> loop = chara->mc->numChildren() > 0 ? chara->mc->childAt(0).as<Clip>() : nullptr;
  MovieClipObserver* observer = sceneAsScriptExecutable().movieClipObserver().get();
  if (!loop || !observer) return wake();
  observer->startObserve(loop);
  // With a count of 3, left goes to 2, then 1, and the third round wakes the script. A count of 0
  // or less is taken as 1.
  observer->sigCompletePlay.add(this, [this, observer, left = std::max(count, 1)]() mutable {
    if (--left > 0) return;
    observer->stopObserve();
    wake();
  });
}

void AnimeStopCommand::act(Chara& chara) {
  // Without a body the character's own clip stops. WaitActionCommand then finds isPlaying false at
  // a graphic symbol, and doesn't wait for an end that can't come.
  if (auto body = chara.mc->childByName("body").as<Clip>()) return body->stop();
  chara.mc->stop();
  chara.isPlaying = false;
}

void SetScaleCommand::act(Chara& chara, double value) {
  chara.setScale(value);
}

void NoAutoScaleCommand::act(Chara& chara) {
  chara.autoScale = false;
}

void OffsetCharaNameCommand::act(Chara& chara, double x, double y) {
  chara.setPomulNamePosition(x, y);
}

void ViewEmotionCommand::act(Chara& chara, int id) {
  chara.addEmotion(static_cast<unsigned>(id), offsetY);
}

void DelEmotionCommand::act(Chara& chara) {
  chara.removeEmotion();
}
