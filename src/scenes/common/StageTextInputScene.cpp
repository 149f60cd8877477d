/*
 * Runs a text panel for as long as its scene is active, and pops the scene with the finished text
 * as its result.
 */
#include "scenes/common/StageTextInputScene.h"

#include "zel/core/Director.h"

void StageTextInputScene::initialize() {
  panel_ = addChild(make<StageTextInputPanel>(options_, /*warnsAlways=*/false));
  panel_->sigFinish.add(this, [](const QString& text) { Director::popScene(1, text); });
  sigSceneActive.add(this, [this] { panel_->activate(); });
  sigSceneDeactive.add(this, [this] { panel_->deactivate(); });
}

void StageTextInputScene::finalize() {
  panel_->dispose();
}
