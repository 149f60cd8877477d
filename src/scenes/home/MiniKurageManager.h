#pragma once

#include "platform/display/Container.h"

/// The small jellyfish that float through a room, and offer a video.
// To come.
class MiniKurageManager : public Container {
 public:
  MiniKurageManager(bool /*isMyRoom*/, int /*campaignMultiplier*/) {}

  void show(bool /*soon*/ = false) {}
  void forcedHide() {}
  void resume() {}
  void hide() {}
  void pause() {}
  void resumeAndAddTouchArea() {}
};
