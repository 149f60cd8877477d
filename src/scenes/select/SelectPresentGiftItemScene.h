#pragma once

#include "scenes/select/SelectItemBaseScene.h"

class SelectPresentGiftItemSceneView;

/// What the player has only to give away, to look at, and what can be made of the material inside.
class SelectPresentGiftItemScene : public SelectItemBaseScene {
 public:
  SelectPresentGiftItemScene();

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectPresentGiftItemSceneView> view_;
};
