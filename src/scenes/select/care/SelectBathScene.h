#pragma once

#include "scenes/select/care/SelectCareItemScene.h"

class SelectBathSceneView;

/// The player chooses a bath. Pops its `ItemInfoBath`, or null.
class SelectBathScene : public SelectCareItemScene {
 public:
  SelectBathScene();

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectBathSceneView> view_;
};
