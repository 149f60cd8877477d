#pragma once

#include "zel/core/Scene.h"

/// Asks which of his two profile messages the player wants to write.
class SelectDengonnTypeScene : public Scene {
 protected:
  void initialize() override;
};
