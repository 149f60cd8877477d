#pragma once

#include <variant>

#include "model/Master.h"
#include "model/museum/MuseumBonusAndMaterial.h"

/// By which ways the player can get a material now.
class HowToGetMaterialData {
 public:
  HowToGetMaterialData() = delete;

  struct CharaCoin {};  // events give it
  using Source = std::variant<CharaCoin, Ref<TravelInfo>, Ref<WorkInfo>, Ref<ItemInfoRecipe>,
                              Ref<CertInfo>, Ref<MuseumBonusAndMaterial>>;
  using Sources = std::vector<Source>;

  /// In that order, but what he has got already comes last. Empty for null.
  static Sources getDatas(const Ref<ItemInfoMaterial>& info);
};
