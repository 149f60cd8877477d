#pragma once

#include "model/itemInfo/ItemInfo.h"

/// Food. The creature takes it while its hunger value is at most `needHungry`.
class ItemInfoFood : public ItemInfo {
 public:
  int addHungry = 0, maxHungry = 0, addExp = 0, needHungry = 0;
  int personalityId = 0;
  QString script;
  MORE_FIELDS(ItemInfo, addHungry, maxHungry, addExp, needHungry, personalityId, script)
};
