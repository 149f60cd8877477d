/*
 * Picks from catalogue entries the items that the player can use at least `num` times.
 */
#include "helper/item/ItemUtil.h"

#include "scenes/room/deco/MaterialDecoItemHolder.h"

ItemUtil::Items ItemUtil::getHaveItemsAndPlacableDecosAsArray(
    const std::vector<Ref<ItemInfo>>& infos, int num) {
  Items items;
  for (const Ref<ItemInfo>& info : infos) {
    Ref<Item> item = ItemInfoUtil::isMaterial(*info) ? MaterialDecoItemHolder::get(info->id)
                                                     : UserData::viewer()->getOrCreateItem(*info);
    // The list keeps the catalogue's order; a null item is skipped.
    if (item && item->num >= num) items.push_back(item);
  }
  return items;
}
