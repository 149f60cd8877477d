#pragma once

#include "zel/core/Scene.h"

/// Dials in where and how large a banner is to stand, for `TestAdScene`. The navigation bar is the
/// way out.
class SetupTestAdScene : public Scene {
 protected:
  void initialize() override;
};
