#pragma once

#include "model/player/Equipments.h"
#include "scenes/select/SelectItemScene.h"

/// The editor's picker of furniture, walls, floors and music. It has no clothes, and marks what the
/// edited room shows.
class SelectItemWhenLayoutScene : public SelectItemScene {
 public:
  explicit SelectItemWhenLayoutScene(const Equipments& editingEquipments)
      : SelectItemScene(/*disableClothes=*/true), equipments_(editingEquipments) {}

 protected:
  void initialize() override;
  const Equipments& equipments() const override { return equipments_; }

 private:
  Equipments equipments_;
};
