/*
 * Tells how far the atelier's present work has come and what finishing it early costs, by the game
 * clock and the master tables.
 */
#include "model/activity/MakeItem.h"

#include "model/Master.h"
#include "zel/time/GameClock.h"

Ref<ItemInfoRecipe> MakeItem::recipeInfo() const {
  return Master::getItemInfoById(recipeId).as<ItemInfoRecipe>();
}

int MakeItem::getRecipeUseCount(const ItemInfoRecipe& recipe) const {
  auto found = recipeCounter.find(recipe.id);
  // Looks with find, since a recipe that was never used has no entry and a const map can't add
  // one.
  return found == recipeCounter.end() ? 0 : found->second;
}

bool MakeItem::isEnd() const {
  return endDate.isValid() && endDate <= GameClock::now();
}

int MakeItem::getImmediatelyCompleteKmoney() const {
  constexpr int Price = 10;
  qint64 remaining = GameClock::now().msecsTo(endDate);
  if (!endDate.isValid() || remaining <= 0) return 0;
  // At least one hour, so that a setting of 0 can't cause a division by zero. The LL factor makes
  // the product 64 bits wide.
  qint64 unit =
      std::max(Master::versions()->makeItemCompleteImmediatelyHoursBy10k, 1) * 3'600'000LL;
  // Each begun unit costs the full price. With a setting of 2 hours and 3 hours left, 1.5 units
  // round up to 2, which makes 20.
  return static_cast<int>(Price * ((remaining + unit - 1) / unit));
}
