#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "model/museum/Museum.h"

/// A material: the atelier makes things of it, and the museum collects it.
class ItemInfoMaterial : public ItemInfo {
 public:
  static constexpr int TYPE_NORMAL = 0;
  static constexpr int TYPE_LIMITED = 1;  // found for a while only
  static constexpr int TYPE_VALUABLES = 2;
  static constexpr int TYPE_INVALID = 3;

  QString icon;
  std::vector<Ref<MuseumBonus>> bonus;
  int materialType = TYPE_NORMAL;
  bool noGive = false;  // it can't be given to other players
  int limitNum = 0;     // the most that a player may hold
  bool strongBlur = false;
  MORE_FIELDS(ItemInfo, icon, bonus, materialType, noGive, limitNum, strongBlur)

  /// A coin that a guest character leaves.
  bool isCharaCoin() const { return icon.startsWith("coin_chara_"); }
  bool isRare() const { return rare != 0; }
  /// The steps with these ids, in the order of the steps.
  std::vector<Ref<MuseumBonus>> getBonusByIds(const std::vector<int>& ids) const;
  /// By the number of pieces that they take.
  std::vector<Ref<MuseumBonus>> sortedBonus() const;
  bool needStrongBlur() const { return icon.endsWith("_strong_blur"); }
};
