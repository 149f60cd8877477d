#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "scenes/select/PageRecord.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/SelectItemSceneView.h"
#include "scenes/select/search/ItemSearchable.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/ui/component/TabButtonGroup.h"

struct Equipments;
class TutorialFingerLeft;

/// The player chooses clothes, a wall, a floor, furniture or a CD. It changes nothing itself, and
/// pops two values: the `ItemInfoEquipment` or null, and whether a table is to stand in the place
/// for objects, or an object in that for tables.
class SelectItemScene : public SelectItemBaseScene, public ItemSearchable {
 public:
  /// While the creature is away it can't change.
  explicit SelectItemScene(bool disableClothes = false) : disableClothes_(disableClothes) {}

  void setDatas(ValueList datas, bool withSort = true) override;

  const Ref<TabButtonGroup>& tabs() const override { return tabGroup_; }
  ItemInfoManager::Classes itemTypes() const override;
  bool offers(const Item&) const override { return true; }

 protected:
  void setUp() override;
  void initialize() override;
  bool isChangeColor(const Value& data) const override;
  bool isEnablePool() const override { return true; }
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "アイテムの並び順"; }
  bool enableSortEventItem() const override { return true; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

  // For the pickers of the editors.
  /// What is in use in the room for which he chooses.
  virtual const Equipments& equipments() const;
  virtual std::vector<Ref<Item>> getItems(const ClassInfo& kind) const {
    return getHaveItems(kind);
  }
  virtual bool usablePartyWallAndFloor() const { return false; }
  /// His only one is in use in another room.
  virtual bool checkDisableEquipItemNum(const ItemInfoEquipment& info) const;
  virtual QString itemNumErrorText() const;
  virtual void onPreview();

  Ref<SelectItemSceneView> view_;
  std::optional<ItemParameterDisplaySet> itemParameterDisplaySet_;  // from `initialize` on

 private:
  void initializeTabs();
  void onChangeTab(const QString& name);
  ValueList itemsOfTab(const QString& name) const;
  void showDetails(const Ref<ItemInfoEquipment>& info);
  void onSelect();
  /// Why he can't choose it; no text when he can.
  QString refusalOf(const ItemInfoEquipment& info) const;
  /// For the tutorial: at a piece of this list that he isn't using yet, or at a tab that has one.
  void pointIntoList();

  bool disableClothes_;
  Ref<PageRecord> pageRecord_;
  Ref<TabButtonGroup> tabGroup_;
  Ref<TutorialFingerLeft> finger_;
};
