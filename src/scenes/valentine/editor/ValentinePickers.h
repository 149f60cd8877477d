#pragma once

#include "scenes/deco/lists/SelectItemWhenLayoutScene.h"
#include "scenes/deco/lists/SelectLayoutedDecoItemScene.h"

// The lists of the valentine editor: those of the player's own room, with four rules more.
// - Their tabs list only what has a parameter. The search finds everything.
// - What needs a higher valentine level is dark, and can't be placed.
// - While the event runs, what stands in his own room isn't free for the party.
// - They sort by parameters.

/// Walls, floors, furniture and music.
class SelectValentinePartyItemScene : public SelectItemWhenLayoutScene {
 public:
  using SelectItemWhenLayoutScene::SelectItemWhenLayoutScene;

 protected:
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  Sort::List availableSorts() const override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  bool checkDisableEquipItemNum(const ItemInfoEquipment& info) const override;
  QString itemNumErrorText() const override;

 private:
  Ref<Container> alertText_;
};

/// Decorations to add.
class SelectValentinePartyDecoItemScene : public SelectDecoItemScene {
 public:
  explicit SelectValentinePartyDecoItemScene(const Ref<DecoLayoutRoomContainer>& roomContainer)
      : SelectDecoItemScene(roomContainer) {}

 protected:
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  Sort::List availableSorts() const override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  int getPlacedNum(const ItemInfo& info) const override;
  QString itemNumErrorText(const ItemInfo& info) const override;

 private:
  Ref<Container> alertText_;
};

/// What is placed. Nothing is dark here: everything can be put away.
class SelectValentinePartyLayoutedDecoItemScene : public SelectLayoutedDecoItemScene {
 public:
  using SelectLayoutedDecoItemScene::SelectLayoutedDecoItemScene;

 protected:
  Sort::List availableSorts() const override;
  int getPlacedNum(const ItemInfo& info) const override;
};
