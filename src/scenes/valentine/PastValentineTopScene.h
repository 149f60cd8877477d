#pragma once

#include "zel/core/Scene.h"

/// Looks back on the valentine event: its period, the player's level and the book of guests. The
/// list of past events has fetched the data.
class PastValentineTopScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
