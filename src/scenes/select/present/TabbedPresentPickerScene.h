#pragma once

#include "scenes/select/PageRecord.h"
#include "scenes/select/present/PresentPickerScene.h"
#include "scenes/select/search/ItemSearchable.h"

class TabbedPresentParts : public PresentParts {
 public:
  using PresentParts::PresentParts;

  Part<TmButton> btnSort{view_, "btnSort"};
  Part<Text> tfType{view_, "info.tfType"};
  Part<Text> tfMyNum{view_, "info.tfMyNum"};
  Part<Text> tfHisNum{view_, "info.tfHisNum"};
};

/// A picker of things for a room, of which the player keeps one of each: a tab for each kind, sorts
/// and the search. It opens where he left it.
class TabbedPresentPickerScene : public PresentPickerScene, public ItemSearchable {
 public:
  ~TabbedPresentPickerScene() override;

  void setDatas(ValueList datas, bool withSort = true) override;

  const Ref<TabButtonGroup>& tabs() const override { return tabGroup_; }
  ItemInfoManager::Classes itemTypes() const override;
  bool offers(const Item& item) const override;

 protected:
  /// The view has "tab" and "tabOverText" with each name behind it, and both for "Search".
  struct Tab {
    QString name;
    const ClassInfo* kind;
  };
  /// From the left.
  explicit TabbedPresentPickerScene(std::vector<Tab> kinds);

  void setUp() override;
  /// After `initializeGrid`. The view outlives this.
  void initializeTabs(View& view, TabbedPresentParts& parts);
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const;
  /// Off: nothing is remembered, and every tab opens at its first page.
  virtual bool enableRecPosition() const { return true; }
  void addSearchTabContent() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void onPresent() override;

  const std::vector<Tab> kinds_;
  Signal<> sigShowTab;  // one with items

 private:
  ValueList itemsOfTab(const QString& tabName) const;
  void onChangeTab(const QString& tabName);

  TabbedPresentParts* parts_ = nullptr;
  Ref<PageRecord> pageRecord_;
  Ref<TabButtonGroup> tabGroup_;
};
