#pragma once

#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/ChangeValues.h"

/// What a visit to the museum has brought about for one material.
class MuseumMaterialResult : public Object {
 public:
  Ref<MuseumDonation> donation;  // as it stands afterwards
  std::vector<int> bonusIds;     // the steps that were rewarded just now
  FIELDS(donation, bonusIds)
};

/// The museum's answer to a donation, or to the question whether it owes the player anything.
class MuseumResult : public Object {
 public:
  Ref<ChangeValues> changeValues;
  std::map<int, Ref<MuseumMaterialResult>> materials;  // by item
  int normalDonateKind = 0;
  FIELDS(changeValues, materials, normalDonateKind)

  /// Null for a material that had no part in it.
  Ref<MuseumMaterialResult> getMaterialResult(const ItemInfo& material) const {
    auto found = materials.find(material.id);
    return found == materials.end() ? nullptr : found->second;
  }
  bool hasBonus() const {
    return std::ranges::any_of(materials,
                               [](const auto& one) { return !one.second->bonusIds.empty(); });
  }
};
