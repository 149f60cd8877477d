#pragma once

#include "model/itemInfo/ItemInfo.h"

/// What the screens say about items of the catalogue.
class ItemInfoUtil {
 public:
  ItemInfoUtil() = delete;

  /// The name of the item's small picture, for `$loader().createIconLoader`. Recipes and presents
  /// show what is made or given. What has none shows a question mark; in development builds it
  /// throws.
  static QString getIconClassName(const ItemInfo& info);
};
