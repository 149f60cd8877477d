/*
 * Gives a level-up its common course: `celebrate` puts the effect on a layer of its own, plays the
 * sound at 0.4 seconds and calls `afterEffect` at 1.8. The task then stays open until `close` is
 * called.
 */
#include "task/levelup/LevelupTask.h"

#include "async/Futures.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

LevelupTask::LevelupTask(Scene& scene, const char* plainWords)
    : scene_(scene), plainWords_(plainWords) {}

LevelupTask::~LevelupTask() = default;

void LevelupTask::celebrate(const Ref<Node>& effect, double x) {
  layer_ = Director::topLayerSprite()->addChild(make<Container>());
  layer_->setX(x);
  layer_->addChild(effect);
  Futures::delayed(0.4).then(this, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Futures::delayed(1.8).then(this, [this] { afterEffect(); });
}

void LevelupTask::close() {
  layer_->removeFromParent();
  // The field is emptied first, so whatever `complete()` sets off no longer finds the disposed
  // layer.
  std::exchange(layer_, nullptr)->dispose();
  complete();
}

Future<> LevelupTask::tellInWords() {
  return TamveloDialog::showAlert("", plainWords_);
}

Future<> LevelupTask::onErrorByExecutor(const Error&) {
  return tellInWords();
}
