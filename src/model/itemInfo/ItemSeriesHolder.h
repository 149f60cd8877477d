#pragma once

#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemSeries.h"
#include "model/player/PerPlayer.h"

/// All series of the catalogue, the newest first. The lists of items and the encyclopedia set it up
/// when they open; from then on the player's record keeps it up to date. For another player it is
/// empty again, and with a new catalogue no longer ready.
class ItemSeriesHolder {
 public:
  ItemSeriesHolder(const ItemSeriesHolder&) = delete;
  static ItemSeriesHolder& instance();

  /// The list screens move the chosen series to the front.
  std::vector<Ref<ItemSeries>>& data() { return *data_; }

  void setUp();
  bool isReady() const;
  /// The player has got an item of that series.
  void updateHasFlag(const QString& series);

 private:
  ItemSeriesHolder() = default;
  PerPlayer<std::vector<Ref<ItemSeries>>> data_;
  PerPlayer<WeakRef<ItemInfoManager>> catalogue_;  // whose series they are
};
