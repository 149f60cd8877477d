#pragma once

#include "scenes/select/present/PresentPickerScene.h"

class SelectMaterialSceneView;

/// A material as a present: a cell for each piece, with a mark on what the receiver needs.
class SelectPresentMaterialScene : public PresentPickerScene {
 public:
  SelectPresentMaterialScene();
  ~SelectPresentMaterialScene() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void onPresent() override;

 private:
  /// Null when he has no use for it.
  Ref<WishItem> wishFor(const Ref<ItemInfo>& info) const;

  Ref<SelectMaterialSceneView> view_;
  std::vector<Ref<WishItem>> wished_;
};
