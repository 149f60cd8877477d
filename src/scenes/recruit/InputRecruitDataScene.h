#pragma once

#include "zel/core/Scene.h"

/// The first of the three pages of a new notice: whom the player is looking for, and for how long.
class InputRecruitDataScene : public Scene {
 protected:
  void initialize() override;
};
