#pragma once

#include "model/itemInfo/ItemInfo.h"

/// An invitation for a guest character.
class ItemInfoGuestCard : public ItemInfo {
 public:
  int guestId = 0;
  MORE_FIELDS(ItemInfo, guestId)
};
