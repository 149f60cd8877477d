#pragma once

#include "zel/core/Scene.h"

class FpsDisplay;
class Loader;

/// Plays a job's animation for 13 seconds under the working screen's dead buttons, tells the frame
/// rate, and closes.
class DebugWorkingScene : public Scene {
 public:
  explicit DebugWorkingScene(Ref<Loader> loader);
  ~DebugWorkingScene() override;

  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  Ref<Loader> loader_;
  Ref<FpsDisplay> meter_;
};
