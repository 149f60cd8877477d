#pragma once

#include "zel/core/Scene.h"

/// Whether other players may see the party room.
class PartyConfigScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
