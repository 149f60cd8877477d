#pragma once

#include "scenes/select/TitledItemListScene.h"

class ItemInfoRecipe;
class ItemParameterDisplaySet;
class MakeItemSceneView;
class MaterialComponent;

/// Recipes under a title, in the caller's order. What a cell shows, what is previewed and what is
/// wished for is the thing that the recipe makes.
class MakeItemScene : public TitledItemListScene {
 public:
  /// With `changeColorHasItem` what the player owns stands on the pale blue ground. With
  /// `noShowMakeInfo` he isn't told what it takes to make.
  MakeItemScene(const std::vector<Ref<Item>>& recipes, QString title,
                bool changeColorHasItem = false, bool noShowMakeInfo = false);
  ~MakeItemScene() override;

  Ref<ItemInfo> getItemInfoFromCheckableItem(const CheckableItem& item) const override {
    return getItemInfoFromItemInfo(item.itemInfo());
  }
  Ref<ItemInfo> getItemInfoFromItemInfo(const Ref<ItemInfo>& info) const override;

 protected:
  void initialize() override;
  bool isChangeColor(const Value& data) const override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  /// Null for no choice, and for a question mark.
  Ref<ItemInfoRecipe> selectedRecipe() const;
  void showMade(const Ref<ItemInfo>& made);
  void showMakeInfo(const ItemInfoRecipe& recipe);

  const bool changeColorHasItem_, noShowMakeInfo_;
  Ref<MakeItemSceneView> view_;
  Ref<MaterialComponent> materials_;
  std::unique_ptr<ItemParameterDisplaySet> parameters_;
};
