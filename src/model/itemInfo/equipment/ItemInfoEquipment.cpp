/*
 * Resolves tagIndexes through the current catalogue's paramNames, anew at each call.
 */
#include "model/itemInfo/equipment/ItemInfoEquipment.h"

#include "model/ItemInfoManager.h"

std::vector<QString> ItemInfoEquipment::getTags() const {
  return pick(ItemInfoManager::current()->paramNames, tagIndexes);
}
