#pragma once

#include "scenes/select/care/SelectCareItemScene.h"

class SelectFoodSceneView;

/// The player chooses a meal. Pops its `ItemInfoFood`, or null.
class SelectFoodScene : public SelectCareItemScene {
 public:
  SelectFoodScene();

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectFoodSceneView> view_;
};
