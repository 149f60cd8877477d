#pragma once

#include "scenes/select/SelectItemBaseScene.h"
#include "ui/parameter/ItemParameterDisplaySet.h"

class AlertYellowText;
class SelecPartyClothesItemSceneView;

/// The player's clothes that count at a party. It pops the chosen `ItemInfoClothes`, or nothing.
/// Those that his level in the event hasn't brought yet are dark, and he can only look at them.
class SelectPartyClothesScene : public SelectItemBaseScene {
 public:
  explicit SelectPartyClothesScene(Ref<ItemInfo> currentChoicedClothes);
  ~SelectPartyClothesScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool isChangeColor(const Value& data) const override;
  bool isEnablePool() const override { return true; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "アイテムの並び順"; }
  Ref<Scene> createSelectSortScene() override;

 private:
  void onChange();

  Ref<ItemInfo> currentChoicedClothes_;
  Ref<SelecPartyClothesItemSceneView> view_;
  Ref<AlertYellowText> alertText_;
  std::optional<ItemParameterDisplaySet> parameters_;
};
