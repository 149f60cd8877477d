#pragma once

#include "zel/core/Scene.h"

/// Introduces the creature.
class AboutPomulScene : public Scene {
 protected:
  void initialize() override;
};
