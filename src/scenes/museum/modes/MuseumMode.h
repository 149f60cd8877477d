#pragma once

#include "scenes/museum/MuseumScene.h"

/// One state of the museum's screen. It connects its own buttons once, when it is made, and shows
/// them while it is the current one. It ends with the scene.
class MuseumMode : public Object {
 public:
  explicit MuseumMode(MuseumScene& scene) : scene_(scene) {}

  virtual void enterMode() = 0;
  virtual void exitMode() = 0;
  /// The player's record has caught up with another device.
  virtual void followRecord() {}

 protected:
  /// From entering a mode to the curator's first word.
  static constexpr double LineDelay = 0.2;

  MuseumSceneView& view() const { return scene_.view(); }

  MuseumScene& scene_;
};
