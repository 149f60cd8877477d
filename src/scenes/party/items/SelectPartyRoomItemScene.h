#pragma once

#include "model/player/Equipments.h"
#include "scenes/select/SelectItemScene.h"

class AlertYellowText;

/// The walls, floors, furniture and CDs that count in the party room. Those that the player's level
/// in the event hasn't brought yet are dark, and he can only look at them.
class SelectPartyRoomItemScene : public SelectItemScene {
 public:
  explicit SelectPartyRoomItemScene(Equipments editingEquipments);
  ~SelectPartyRoomItemScene() override;

 protected:
  void initialize() override;
  const Equipments& equipments() const override { return editingEquipments_; }
  bool usablePartyWallAndFloor() const override { return true; }
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  Sort::List availableSorts() const override;
  Ref<Scene> createSelectSortScene() override;
  void onPreview() override;

 private:
  Equipments editingEquipments_;
  Ref<AlertYellowText> alertText_;
};
