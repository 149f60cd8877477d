#pragma once

#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemSeries.h"
#include "model/player/PerPlayer.h"

/// All series of the catalogue, the newest first. The lists of items and the encyclopedia set it up
/// when they open. For another player it is empty again, and with a new catalogue no longer ready.
class ItemSeriesHolder {
 public:
  ItemSeriesHolder(const ItemSeriesHolder&) = delete;
  static ItemSeriesHolder& instance();

  /// The list screens move the chosen series to the front.
  std::vector<Ref<ItemSeries>>& data() { return *data_; }

  void setUp();
  bool isReady() const;

 private:
  ItemSeriesHolder() = default;
  PerPlayer<std::vector<Ref<ItemSeries>>> data_;
  PerPlayer<WeakRef<ItemInfoManager>> catalogue_;  // whose series they are
};
