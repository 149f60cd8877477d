#pragma once

#include "scenes/party/start/ChoicedPartyMember.h"
#include "zel/core/Scene.h"

class ChoicePartyClothesSceneView;

/// The first step to a party: what the player's own pomul wears. Its data is a
/// `ChoicedPartyMember`. When the party has begun, that and the `ShowStartPartyDisplayTask` are
/// popped; else two nulls.
class ChoicePartyClothesScene : public Scene {
 public:
  ChoicePartyClothesScene();
  ~ChoicePartyClothesScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void wear(const Ref<ItemInfoClothes>& clothes);
  void onTouchClothes();

  Ref<ChoicedPartyMember> choice_;
  Ref<ChoicePartyClothesSceneView> view_;
};
