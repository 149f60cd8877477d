#pragma once

#include "scenes/common/PlainPage.h"

/// The town, from which the player enters its shops.
class ShopTopScene : public PlainPlace {
 public:
  // To come.
  ShopTopScene() : PlainPlace("おみせ") {}
};
