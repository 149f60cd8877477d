/*
 * Finds the item's catalogue entry in the master by its id.
 */
#include "model/BottaItems.h"

#include "model/Master.h"

Ref<ItemInfo> BottaItem::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}
