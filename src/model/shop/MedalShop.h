#pragma once

#include "model/shop/Shop.h"

/// What the castle gives for big medals. An entry's `category` names its tab.
class MedalShop : public Object {
 public:
  std::vector<Ref<ShopItem>> items;
  FIELDS(items)
};
