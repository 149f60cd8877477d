#pragma once

#include "zel/core/Scene.h"

/// Introduces the creature.
class AboutPomulScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override;

 protected:
  void initialize() override;
};
