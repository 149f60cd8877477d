/*
 * Finds the weighted item's catalogue entry in the master by id.
 */
#include "model/ItemAndWeight.h"

#include "model/Master.h"

Ref<ItemInfo> ItemAndWeight::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}
