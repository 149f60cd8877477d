#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"

/// What stands between the player and a making, in the words that he reads. Empty when nothing
/// does. The server has the last word.
class MakeRules {
 public:
  MakeRules() = delete;

  /// What he has to make before anything else.
  static constexpr int FIRST_MAKE_ITEM_ID = 13000;

  /// The warning on a recipe's sheet. His level is told of, but stops nothing.
  static QString shortfall(const ItemInfoRecipe& recipe);
  /// Of a recipe that he has picked from a list.
  static QString refusal(const ItemInfoRecipe& recipe);
  /// Of the one for which the atelier was opened.
  static QString directRefusal(const ItemInfoRecipe& recipe);

  /// He has its materials and its tolmi.
  static bool canAfford(const ItemInfoRecipe& recipe);
};
