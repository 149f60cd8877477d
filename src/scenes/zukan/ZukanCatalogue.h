#pragma once

#include "model/Item.h"

/// The groups into which the encyclopedia divides the catalogue, each by id. An item's count tells
/// whether the player has it. In development he has all, and the shop's highest level.
class ZukanCatalogue {
 public:
  ZukanCatalogue() = delete;

  using Items = std::vector<Ref<Item>>;

  /// From 1 up to this.
  static int shopRanks();
  static Items ofShopRank(int rank);
  /// Recipes that never run out; of level 0, those that no level of the atelier brings.
  static Items ofAtelierLevel(int level);
  static Items ofSeries(const QString& series);
  /// What neither the shop, nor the atelier's levels, nor any series has.
  static Items withoutSeries();

  static int countOwned(const Items& items);
  /// "7 / 120".
  static QString progress(const Items& items);
};
