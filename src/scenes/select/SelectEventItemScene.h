#pragma once

#include "scenes/select/SelectItemBaseScene.h"

class SelectEventItemSceneView;

/// What the player has got in events and can put nowhere, to look at.
class SelectEventItemScene : public SelectItemBaseScene {
 public:
  SelectEventItemScene();

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectEventItemSceneView> view_;
};
