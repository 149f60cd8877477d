#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Something to bathe in. The creature does while its cleanliness is at most `needNotClean`.
class ItemInfoBath : public ItemInfo {
 public:
  int needNotClean = 0, addClean = 0, maxClean = 0, addExp = 0, subFatigue = 0;
  QString script;
  MORE_FIELDS(ItemInfo, needNotClean, addClean, maxClean, addExp, subFatigue, script)
};
