#pragma once

#include <optional>

#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"

/// The level from which the player can use it; none for kinds of item that know no levels.
inline std::optional<int> needLevelOf(const Ref<ItemInfo>& info) {
  if (auto equipment = info.as<ItemInfoEquipment>()) return equipment->needLv;
  if (auto deco = info.as<ItemInfoDeco>()) return deco->needLv;
  return std::nullopt;
}
