#pragma once

#include <QFile>
#include <QTemporaryDir>

#include "Measures.h"
#include "app/Main.h"
#include "app/Tour.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "platform/window/GameWindow.h"
#include "scenes/home/MyRoomScene.h"
#include "support/StandIn.h"
#include "zel/core/Director.h"

/// The memory that the program holds now.
inline double residentMb() {
  QFile status("/proc/self/status");
  if (!status.open(QIODevice::ReadOnly)) throw std::runtime_error("no figures of memory");
  QString resident = QString::fromUtf8(status.readAll()).section("VmRSS:", 1).simplified();
  return resident.section(' ', 0, 0).toInt() / 1024.;
}

/// The whole game at its second start, on the title.
struct HomeGame {
  QTemporaryDir files;
  Driver driver;
  StandIn server;
  Ref<Main> game;

  HomeGame() {
    Files::setRoot(files.path());
    game = Stage::get().addChild(make<Main>());
    tapThroughTo("chara");
    Tour::skipOpening();
    tapThroughTo("btnCamera");
    Stage::get().removeChild(game);
    game = Stage::get().addChild(make<Main>());
    tapThroughTo("btnStartApp");
    driver.run(2);
    if (driver.find("btnClose")) driver.tap("btnClose");  // the news
    driver.run(1);
  }
  ~HomeGame() { Stage::get().removeChild(game); }

  void tapThroughTo(const char* goal) {
    for (int steps = 0; !driver.find(goal); driver.run(0.5)) {
      if (++steps > 240) throw std::runtime_error(std::string(goal) + " doesn't come");
      if (driver.find("talk_arrow")) driver.tap(QPointF(480, 60));
      for (const char* button : {"btnAccept", "btnStartSoon", "btnNo", "btnClose", "btnOk"}) {
        if (driver.find(button)) driver.tap(button);
      }
    }
  }
  void frame() {
    driver.run(1.0 / Stage::FrameRate);
    GameWindow::current()->present();
  }
  /// Waits take no time, since the driver moves the clock; the frames in them do count.
  void goHome() {
    driver.tap("btnStartApp");
    for (int frames = 0; !Director::getScene<MyRoomScene>(); frame()) {
      if (++frames > 240) throw std::runtime_error("the home doesn't open");
    }
  }
  /// The processor's time for a frame, over two minutes with the care menu open.
  double idle() {
    goHome();
    tapThroughTo("btnCamera");
    driver.tap(QPointF(480, 300));
    const int frames = 120 * Stage::FrameRate;
    double before = processorMs();
    for (int i = 0; i < frames; ++i) frame();
    return (processorMs() - before) / frames;
  }
};
