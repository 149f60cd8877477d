#pragma once

#include "model/guest/RoomSlot.h"
#include "scenes/deco/LayoutDecoItemLoadingScene.h"

/// Loads the party room for its editor, or a saved layout of it. No creature stands in it.
class LayoutPartyRoomLoadingScene : public LayoutDecoItemLoadingScene {
 public:
  LayoutPartyRoomLoadingScene(Ref<RoomSlot> roomSlot, const std::optional<Equipments>& equipments,
                              const std::optional<DecoLayout>& decoLayout)
      : LayoutDecoItemLoadingScene(equipments, decoLayout), roomSlot_(std::move(roomSlot)) {}

 protected:
  bool needChara() const override { return false; }
  Equipments equipments() const override { return givenEquipments.value_or(roomSlot_->equipments); }
  DecoLayout decoLayout() const override { return givenLayout.value_or(roomSlot_->decoLayout); }
  void transitScene(const Ref<RoomParams>& params) override;
  Ref<Scene> createRetryScene() const override;
  void returnPrevScene() override;

 private:
  Ref<RoomSlot> roomSlot_;
};
