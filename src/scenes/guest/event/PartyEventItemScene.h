#pragma once

#include "scenes/select/SelectItemBaseScene.h"

class ItemInfoRecipe;
class ItemParameterDisplaySet;
class MaterialComponent;
class PartyEventItemSceneView;
class WishHelper;

/// The things to collect in a party event, with how many the player has and what each takes to
/// make. Making and wishing are on offer only while the event runs.
class PartyEventItemScene : public SelectItemBaseScene {
 public:
  PartyEventItemScene();
  ~PartyEventItemScene() override;

  /// "3 / 12": how many kinds of them he has.
  static QString gotNumText();

 protected:
  void setUp() override;
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool iconButtonNoAttachNum() const override { return false; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "アイテムの並び順"; }

 private:
  void showRecipe();
  void preview();
  void openAtelier();

  Ref<PartyEventItemSceneView> view_;
  Ref<ItemIconButton> itemIcon_;
  Ref<MaterialComponent> materialComponent_;
  Ref<WishHelper> wishHelper_;
  Ref<ItemInfoRecipe> choicedRecipe_;
};
