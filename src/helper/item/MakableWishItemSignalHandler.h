#pragma once

#include <vector>

#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/PerPlayer.h"

/// Remembers what the player wishes for and can make by now, until a screen has room to tell him.
class MakableWishItemSignalHandler {
 public:
  MakableWishItemSignalHandler() = delete;

  /// In place of what wasn't told yet.
  static void handle(const std::vector<Ref<ItemInfoRecipe>>& recipes) { *makable_ = recipes; }
  /// Tells it, once.
  static void showToast();

 private:
  static inline PerPlayer<std::vector<Ref<ItemInfoRecipe>>> makable_;
};
