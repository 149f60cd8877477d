/*
 * Finds the default case, and locks any other case of which the viewer has none.
 */
#include "model/itemInfo/ItemInfoCase.h"

#include "model/ItemInfoManager.h"
#include "model/player/UserData.h"

Ref<ItemInfoCase> ItemInfoCase::DEFAULT_CASE() {
  return ItemInfoManager::current()->getItemInfo<ItemInfoCase>(ID_DEFAULT);
}

bool ItemInfoCase::isLocked() const {
  return id != ID_DEFAULT && UserData::viewer()->getHaveItemNum(id) == 0;
}
