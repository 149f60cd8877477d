#pragma once

#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelLoadingSceneBase.h"

/// Loads the choice of souvenirs: the place as a blur, and what the companions have and wish for.
class ChoiceGiftLoadingScene : public TravelLoadingSceneBase {
 public:
  ChoiceGiftLoadingScene() { isBgBlue = true; }

 protected:
  Ref<Scene> createNextScene() const override { return make<ChoiceGiftScene>(); }
  bool syncWishlist() const override { return true; }
};
