#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "model/player/ChangeValues.h"

/// What an action has brought the player, as items.
class ChangeValuesHelpler {
 public:
  ChangeValuesHelpler() = delete;

  /// Null stands for what the catalogue lacks.
  static std::vector<Ref<ItemInfo>> getItemInfos(const ChangeValues& changes);
  /// For actions that bring one thing: the first item that changed, by how much it did; else the
  /// first kind of money or points that grew; else null.
  static Ref<Item> getItem(const ChangeValues& changes);
  /// Null when that item didn't change.
  static const ItemChangeValue* getItemChangeValue(const ChangeValues& changes, int itemId);
  /// "おにぎり 3個(+1)　" for each item, without recipes and counts of purchases.
  static QString createItemChangeValuesText(const ChangeValues& changes);
};
