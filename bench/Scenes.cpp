#include "Measures.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class IdleActor : public InvisibleActor {};

/// A pass over 2,000 actors that have nothing to do.
double idlePass() {
  ActorManager manager;
  for (int i = 0; i < 2000; ++i) manager.add(make<IdleActor>());
  return medianMs([&] { manager.update(); });
}

class FullScene : public Scene {
  void initialize() override {
    for (int i = 0; i < 40; ++i) {
      auto row = addChild(make<ActorSprite>());
      row->setY(i * 16);
      for (int k = 0; k < 4; ++k)
        row->addChild(make<Shape>())->fill(0x8EE1FF).rect(k * 90, 0, 80, 12);
    }
  }
};

class ScenesRoot : public ZelRootSprite {
  void start() override { Director::run(make<FullScene>()); }
};

/// Pushing and popping a scene of 200 nodes, with the two frames in which they happen.
double changeScenes() {
  Driver driver;
  auto root = Stage::get().addChild(make<ScenesRoot>());
  double time = medianMs([] {
    Director::pushScene(classOf<FullScene>());
    Stage::get().runFrame();
    Director::popScene();
    Stage::get().runFrame();
  });
  Stage::get().removeChild(root);
  return time;
}

}  // namespace

static AddMeasure pass("actors.pass", idlePass);
static AddMeasure change("scene.swap", changeScenes);
