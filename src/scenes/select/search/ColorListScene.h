#pragma once

#include "zel/core/Scene.h"

/// The colours by which one looks for items. Pops the id of the chosen one, or nothing.
class ColorListScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
