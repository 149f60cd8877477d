#pragma once

#include "scenes/select/TitledItemListScene.h"

class NeedMakeItemSceneView;

/// What a certificate asks the player to make, and how far he has come with each.
class NeedMakeItemScene : public TitledItemListScene {
 public:
  /// An item's `makeNum` is how many it asks for.
  NeedMakeItemScene(const std::vector<Ref<Item>>& items, QString title);
  ~NeedMakeItemScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool isChangeColor(const Value& data) const override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void setBatchSelecting(bool selecting) override;

 private:
  Ref<NeedMakeItemSceneView> view_;
};
