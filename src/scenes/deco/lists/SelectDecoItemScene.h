#pragma once

#include "model/PerRun.h"
#include "scenes/deco/lists/SelectDecoItemSceneView.h"
#include "scenes/select/PageRecord.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/search/ItemSearchable.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/ui/component/TabButtonGroup.h"

class DecoLayoutRoomContainer;

/// The player's decorations, with how many of each stand in the room. For the editor he chooses one
/// to add, and it pops two values: the `ItemInfo`, and for a material its `ItemInfoCase`. Closed,
/// it pops nothing.
class SelectDecoItemScene : public SelectItemBaseScene, public ItemSearchable {
 public:
  /// Without the editor's room he only looks, and the counts are those of his saved one.
  explicit SelectDecoItemScene(Ref<DecoLayoutRoomContainer> roomContainer = nullptr);
  ~SelectDecoItemScene() override;

  /// He has chosen one since he entered the editor, and needs the tutorial's finger no more.
  static inline PerRun<bool> selected;

  void setDatas(ValueList datas, bool withSort = true) override;

  const Ref<TabButtonGroup>& tabs() const override { return tabGroup_; }
  ItemInfoManager::Classes itemTypes() const override;
  bool offers(const Item&) const override { return true; }

 protected:
  void setUp() override;
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool isChangeColor(const Value& data) const override;
  bool isEnablePool() const override { return true; }
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "デコアイテムの並び順"; }
  bool enableSortEventItem() const override { return true; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

  // For the list of what is placed, and the pickers of party rooms.
  virtual std::vector<Ref<Item>> getItems(const ClassInfo& kind) const;
  /// In all rooms that share his items.
  virtual int getPlacedNum(const ItemInfo& info) const;
  virtual int getPlaceLimit(const ClassInfo& kind) const;
  virtual QString itemNumErrorText(const ItemInfo& info) const;
  virtual QString createPlacedLimitMessage(const QString& typeName, int limit) const;
  virtual void onAddItem();
  virtual void onPreview();
  virtual void close();
  /// It opens at the tab and page at which he left it.
  virtual bool enableRecPosition() const { return true; }

  /// Both take anything else for a small object.
  static const ClassInfo& getDecoClassByTab(const QString& tab);
  static const ClassInfo& getDecoClassByItemInfo(const ItemInfo& info);
  /// In the room that is being edited, or else the saved one.
  int placedInRoom(const ItemInfo& info) const;
  /// Says how many of that kind are placed, and may be.
  void refreshHeader(const ClassInfo& kind);

  const Ref<DecoLayoutRoomContainer> roomContainer_;
  Ref<SelectDecoItemSceneView> view_;
  Ref<TabButtonGroup> tabGroup_;
  std::optional<ItemParameterDisplaySet> itemParameterDisplaySet_;  // from `initialize` on
  int placedNum_ = 0, hasNum_ = 0;                                  // of the chosen one

 private:
  void initializeTabs();
  void onChangeTab(const QString& name);
  ValueList itemsOfTab(const QString& name);
  int getPlacedSum(const ClassInfo& kind) const;
  void showCounts(ItemIconButton& cell) const;
  void refreshExplainMaterial();
  void pointAtFirstCell();
  void choose(const Ref<ItemInfo>& info, const Value& displayCase);

  Ref<PageRecord> pageRecord_;
  Ref<Node> finger_;
};
