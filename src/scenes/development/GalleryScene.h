#pragma once

#include "zel/core/Scene.h"

/// For those who build the game: a button for each message and window that can come up anywhere, to
/// see it at once and on any screen. `./play --gallery` begins here.
class GalleryScene : public Scene {
 public:
  struct Exhibit {
    const char* name;
    void (*show)();
  };
  static const std::vector<Exhibit>& exhibits();

  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
};
