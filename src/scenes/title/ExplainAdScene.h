#pragma once

#include "zel/core/Scene.h"

/// Comes before the very first advertisement at the start of the game, and says how to close one.
class ExplainAdScene : public Scene {
 public:
  bool globalTabInvisible() const override { return true; }

 protected:
  void initialize() override;
};
