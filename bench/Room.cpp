#include "Measures.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/window/GameWindow.h"
#include "scenes/room/PlainRoomScene.h"
#include "support/StandIn.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class Root : public ZelRootSprite {
  void start() override { Director::run(make<PlainRoomScene>()); }
};

/// The processor's time for a frame of the room in which the creature walks to and fro.
double roomFrame() {
  Driver driver;
  StandIn server;
  auto root = Stage::get().addChild(make<Root>());
  auto scene = Director::getScene<PlainRoomScene>();
  driver.run(2);
  GameWindow* window = GameWindow::current();
  window->present();
  const int frames = 40 * Stage::FrameRate;
  double time = 0;
  for (int i = 0; i < frames; ++i) {
    if (i % 100 == 0) scene->life()->call(QPointF(i % 200 == 0 ? 80 : 420, 300 + i % 300 / 6));
    driver.run(1.0 / Stage::FrameRate);  // moves the clock, too
    double before = processorMs();
    Stage::get().runFrame();
    window->present();
    time += processorMs() - before;
  }
  Stage::get().removeChild(root);
  return time / frames;
}

}  // namespace

static AddMeasure frame("room.frame", roomFrame);
