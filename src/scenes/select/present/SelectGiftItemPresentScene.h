#pragma once

#include "scenes/select/present/PresentPickerScene.h"

class SelectGiftItemPresentSceneView;

/// One of the things that are only there to be given. The receiver gets what is inside.
class SelectGiftItemPresentScene : public PresentPickerScene {
 public:
  SelectGiftItemPresentScene();
  ~SelectGiftItemPresentScene() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  Ref<SelectGiftItemPresentSceneView> view_;
};
