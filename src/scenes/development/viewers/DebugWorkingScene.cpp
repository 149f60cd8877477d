/*
 * Lays the given clip under the working screen, runs a frame meter for 13 seconds and pops the
 * scene once the report is done.
 */
#include "scenes/development/viewers/DebugWorkingScene.h"

#include "platform/clip/Loader.h"
#include "scenes/development/FpsDisplay.h"
#include "scenes/work/WorkingSceneView.h"
#include "zel/core/Director.h"

DebugWorkingScene::DebugWorkingScene(Ref<Loader> loader) : loader_(std::move(loader)) {}

DebugWorkingScene::~DebugWorkingScene() = default;

void DebugWorkingScene::initialize() {
  addChild(loader_)->setScale(3.56);
  addChild(make<WorkingSceneView>());
  // The meter hangs on the top layer, outside this scene, so finalize has to take it down.
  meter_ = Director::topLayerSprite()->addChild(make<FpsDisplay>());
  meter_->start();
  delay(this, 13, [this] { meter_->report().then(this, [] { Director::popScene(); }); });
}

void DebugWorkingScene::finalize() {
  loader_->unload();
  if (!meter_) return;
  meter_->removeFromParent();
  meter_->dispose();
}
