#pragma once

#include "scenes/atelier/RecipeNeedItemsScene.h"

/// The materials that a job hands out, and how many of each the player has.
class WorkMaterialScene : public RecipeNeedItemsScene {
 public:
  using RecipeNeedItemsScene::RecipeNeedItemsScene;

 protected:
  bool isChangeColor(const Value&) const override { return false; }
  bool areNeeded() const override { return false; }
};
