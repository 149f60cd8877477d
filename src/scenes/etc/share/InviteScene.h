#pragma once

#include "zel/core/Scene.h"

/// Shows the player's invitation code, and helps him to pass it on.
class InviteScene : public Scene {
 protected:
  void initialize() override;
};
