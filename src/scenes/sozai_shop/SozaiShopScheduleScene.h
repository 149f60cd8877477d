#pragma once

#include "zel/core/Scene.h"

/// What the material lottery has on each of the coming seven days, from Sunday to Saturday.
class SozaiShopScheduleScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
