#include "scenes/valentine/level/ValentineLevelupTask.h"

#include "async/Futures.h"
#include "platform/art/Art.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void ValentineLevelupTask::run(const Value&) {
  endWith(scene_);
  clip_ =
      Director::topLayerSprite()->addChild(Art::make("valentine/effect_valentine_level_up.svg"));
  clip_->setX(-12 + offsetX_);
  Futures::delayed(0.4).then(this, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Futures::delayed(1.8).then(this, [this] {
    takeAway();
    complete();
  });
}

void ValentineLevelupTask::takeAway() {
  if (!clip_) return;
  clip_->removeFromParent();
  std::exchange(clip_, nullptr)->dispose();
}

void ValentineLevelupTask::dropCallbacks() {
  takeAway();
  FutureTask::dropCallbacks();
}

Future<> ValentineLevelupTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "バレンタインレベルがアップしました");
}
