#include "Measures.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/window/GameWindow.h"
#include "scenes/room/PlainRoomScene.h"
#include "support/StandIn.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class RoomRoot : public ZelRootSprite {
  void start() override { Director::run(make<PlainRoomScene>()); }
};

/// The processor's time for a frame of the room, over two minutes in which the creature lives by
/// itself and is called to another place every six seconds.
double roomFrame() {
  Driver driver;
  StandIn server;
  auto root = Stage::get().addChild(make<RoomRoot>());
  auto scene = Director::getScene<PlainRoomScene>();
  driver.run(2);
  GameWindow* window = GameWindow::current();
  window->present();
  const int frames = 120 * Stage::FrameRate;
  double before = processorMs();
  for (int i = 0; i < frames; ++i) {
    if (i % 144 == 0) scene->life()->call(QPointF(i * 7 % 400 + 50, 270 + i * 3 % 90));
    driver.run(1.0 / Stage::FrameRate);
    window->present();
  }
  double time = processorMs() - before;
  Stage::get().removeChild(root);
  return time / frames;
}

}  // namespace

static AddMeasure frame("room.frame", roomFrame);
