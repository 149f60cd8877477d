/*
 * Puts a drawn effect with the level's number on the top layer, plays the sound after 0.4 seconds
 * and ends after 1.8, both counted from the start. No input is awaited.
 */
#include "task/TravelLevelupTask.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

TravelLevelupTask::TravelLevelupTask(Scene& scene, int level, double offsetX)
    : scene_(scene), level_(level), offsetX_(offsetX) {}

TravelLevelupTask::~TravelLevelupTask() = default;

void TravelLevelupTask::run(const Value&) {
  endWith(scene_);
  auto effect = Art::make("ui/level/effect_travel_level_up.svg");
  effect->find<Text>("tfLevel")->setText("Lv " + QString::number(level_));
  effect->setX(-12 + offsetX_);
  effect_ = Director::topLayerSprite()->addChild(effect);
  Clock::after(this, 0.4, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Clock::after(this, 1.8, [this] {
    effect_->removeFromParent();
    complete();
  });
}

Future<> TravelLevelupTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "おでかけレベルがアップしました");
}

void TravelLevelupTask::dropCallbacks() {
  // The effect hangs on the Director's layer and not in `scene_`, so a task stopped early has to
  // take it away here. Before `run` it is null.
  if (effect_) effect_->removeFromParent();
  FutureTask::dropCallbacks();
}
