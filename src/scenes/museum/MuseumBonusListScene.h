#pragma once

#include "model/itemInfo/ItemInfoMaterial.h"
#include "scenes/museum/MuseumListScene.h"
#include "ui/reward/BonusItemDetailDisplay.h"

/// How many pieces of a material earn what, with a tick on what the player has received.
class MuseumBonusListScene : public MuseumListScene {
 public:
  explicit MuseumBonusListScene(Ref<ItemInfoMaterial> material);

  /// How the reward of that step is explained.
  static BonusDetailOptions detailOptions(const MuseumBonus& step,
                                          const Ref<ItemInfoMaterial>& material);

 private:
  ValueList createRows() const override;
  Future<> openRow(int index) override;

  Ref<ItemInfoMaterial> material_;
};
