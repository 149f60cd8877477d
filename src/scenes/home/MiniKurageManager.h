#pragma once

#include "platform/display/Container.h"

/// The small jellyfish that float through a room, and offer a video.
// To come.
class MiniKurageManager : public Container {
 public:
  void hide() {}
  void pause() {}
  void resumeAndAddTouchArea() {}
};
