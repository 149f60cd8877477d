#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"

/// What the atelier is making for the player, and what he has made there.
struct MakeItem {
  int recipeId = ItemInfoRecipe::ID_NO_RECIPE;
  bool partyTutorial = false;
  QDateTime endDate;
  std::map<int, int> recipeCounter;  // how often each recipe was used
  FIELDS(recipeId, partyTutorial, endDate, recipeCounter)

  Ref<ItemInfoRecipe> recipeInfo() const;
  int getRecipeUseCount(const ItemInfoRecipe& recipe) const;
  bool isEnd() const;
  /// What it costs to have it at once.
  int getImmediatelyCompleteKmoney() const;
};
