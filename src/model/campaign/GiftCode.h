#pragma once

#include "model/Item.h"

/// A present code that the player has used, and what it brought.
struct GiftCode {
  QString giftName, code;
  std::vector<Ref<Item>> items;
  FIELDS(giftName, code, items)
};
