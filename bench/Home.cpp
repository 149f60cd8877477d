#include <QElapsedTimer>
#include <QFile>

#include "HomeGame.h"

namespace {

double homeOpen() {
  HomeGame game;
  QElapsedTimer time;
  time.start();
  game.goHome();
  return time.nsecsElapsed() / 1e6;
}

double homeMemory() {
  HomeGame game;
  game.idle();
  QFile status("/proc/self/status");
  if (!status.open(QIODevice::ReadOnly)) throw std::runtime_error("no figures of memory");
  QString resident = QString::fromUtf8(status.readAll()).section("VmRSS:", 1).simplified();
  return resident.section(' ', 0, 0).toInt() / 1024.;
}

AddMeasure homeOpens("home.open", homeOpen);
AddMeasure homeFrames("home.frame", [] { return HomeGame().idle(); });
AddMeasure homeTakes("home.memory", homeMemory, "MB");

}  // namespace
