#pragma once

#include "scenes/select/present/PresentPickerScene.h"

class SelectPresentEventItemSceneView;

/// Something from an event as a present. The player keeps one of each.
class SelectPresentEventItemScene : public PresentPickerScene {
 public:
  SelectPresentEventItemScene();
  ~SelectPresentEventItemScene() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectPresentEventItemSceneView> view_;
};
