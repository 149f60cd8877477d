#pragma once

#include <vector>

#include "model/itemInfo/ItemInfoRecipe.h"

/// Remembers what the player wishes for and can make by now, for the screen that tells him.
class MakableWishItemSignalHandler {
 public:
  MakableWishItemSignalHandler() = delete;

  static void handle(const std::vector<Ref<ItemInfoRecipe>>& recipes) { makable = recipes; }
  static inline std::vector<Ref<ItemInfoRecipe>> makable;
};
