#pragma once

#include "zel/core/Scene.h"
#include "zel/core/ZelRootSprite.h"

/// A plain room to see that drawing, texts and taps work.
class DemoRoom : public Scene {
 public:
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;

 private:
  void openMessage();
  void closeMessage(const Ref<Container>& layer);
};

/// Shows the room, with the navigation bar beside it.
class DemoRoot : public ZelRootSprite {
 protected:
  void start() override;
};
