#pragma once

#include "model/itemInfo/ItemInfoMaterial.h"

/// A line in a list of where an item can be got: from the museum, for so many of that material.
class MuseumBonusAndMaterial : public Object {
 public:
  MuseumBonusAndMaterial(Ref<ItemInfoMaterial> material, Ref<MuseumBonus> bonus)
      : material(std::move(material)), bonus(std::move(bonus)) {}

  Ref<ItemInfoMaterial> material;
  Ref<MuseumBonus> bonus;
  bool isGot = false;
};
