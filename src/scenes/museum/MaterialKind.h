#pragma once

#include "helper/museum/MuseumHelper.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"

/// One tab of the museum's exhibits.
struct MaterialKind {
  const char* displayText;
  int materialType;
  MuseumHelper::SortOption sortOption;

  /// Makes the empty records of what he could give and hasn't.
  std::vector<Ref<MuseumDonation>> getMuseumDonations() const {
    return UserData::viewer()->getMuseumDonationByType(materialType);
  }
};

struct MaterialKindHolder {
  /// In the order of the tabs.
  static constexpr MaterialKind DATA[] = {
      {"通常", ItemInfoMaterial::TYPE_NORMAL, MuseumHelper::SortOption::Keep},
      {"期間限定", ItemInfoMaterial::TYPE_LIMITED, MuseumHelper::SortOption::Descending},
      {"貴重品", ItemInfoMaterial::TYPE_VALUABLES, MuseumHelper::SortOption::Descending}};
};
