/*
 * Turns what a tab finds into data for the grid. The subclass's `find` runs on every call, so
 * nothing is cached between two taps.
 */
#include "scenes/atelier/RecipeKind.h"

#include "helper/item/ItemInfoUtil.h"
#include "scenes/select/SelectItemBaseScene.h"

ValueList RecipeKind::getAvailableRecipes() const {
  Master::Recipes recipes = find();
  return SelectItemBaseScene::toDatas(
      ItemInfoUtil::convertItemInfosToCheckableItems({recipes.begin(), recipes.end()}));
}

Master::Recipes KindByAtelierLevel::find() const {
  Master::Recipes recipes;
  for (const Ref<ItemInfo>& info : Master::itemInfoManager()->findItemInfoRecipeByUnlockLevel(
           level, /*includeLimited=*/false, /*excludeCharaItems=*/true)) {
    if (info->id == ItemInfoRecipe::ID_NO_RECIPE) continue;
    // Level 0 lists a recipe only if the player owns it; a count of 0 drops it there, but not at
    // level 3.
    if (level == 0 && UserData::viewer()->countItem(info->id) <= 0) continue;
    recipes.push_back(info.as<ItemInfoRecipe>());
  }
  return recipes;
}
