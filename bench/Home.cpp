/*
 * Times the way from the title to the home and a frame there, and reads the resident memory after
 * two minutes of such frames.
 */
#include <QElapsedTimer>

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
  return residentMb();
}

AddMeasure homeOpens("home.open", homeOpen);
AddMeasure homeFrames("home.frame", [] { return HomeGame().idle(); });
AddMeasure homeTakes("home.memory", homeMemory, "MB");

}  // namespace
