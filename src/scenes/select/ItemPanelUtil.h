#pragma once

#include "model/itemInfo/ItemInfo.h"

class Container;

/// What the panels beside several grids do alike.
class ItemPanelUtil {
 public:
  ItemPanelUtil() = delete;

  /// What the item does for the present party event takes the place of its explanation.
  static bool showsParameters(const ItemInfo& info);
  /// Over the screen, for CDs, other equipment and decorations. Nothing for anything else, or null.
  static void showPreview(Container& scene, const Ref<ItemInfo>& info, bool showExplain = false);
};
