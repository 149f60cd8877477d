#pragma once

#include "zel/core/Scene.h"

/// The banners of all collaborations with other games that have begun.
class CollabCampaignListScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
};
