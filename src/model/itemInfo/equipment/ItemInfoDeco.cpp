/*
 * Resolves tagIndexes through the current catalogue's paramNames, anew at each call.
 */
#include "model/itemInfo/equipment/ItemInfoDeco.h"

#include "model/ItemInfoManager.h"

std::vector<QString> ItemInfoDeco::getTags() const {
  return pick(ItemInfoManager::current()->paramNames, tagIndexes);
}
