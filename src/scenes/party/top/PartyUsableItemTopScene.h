#pragma once

#include "zel/core/Scene.h"

/// The parameters that count in the party event; each leads to the items that have it.
class PartyUsableItemTopScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
