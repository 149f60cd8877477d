#pragma once

#include "model/Item.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/clip/Loader.h"

/// The Christmas tree, a piece of furniture that comes with the game. Its ten ornaments are items
/// of their own: the tree in a room wears those that the room's owner has.
class XmasTreeHelper {
 public:
  XmasTreeHelper() = delete;

  static const std::vector<int> TREE_DECO_ITEM_IDS;

  static bool isTree(const Ref<ItemInfoEquipment>& equipment);
  /// Dresses the tree once the loader shows it.
  static void refreshVisible(const Ref<Loader>& treeLoader);
  /// Lists the ornaments that he has, from that height down, for the window that shows the item.
  static void addTreeDecoNames(const Ref<Container>& itemPreview, double y);
  /// All ten; he may have none of some.
  static std::vector<Ref<Item>> treeDecoItems();
};
