#pragma once

#include "model/Master.h"

class ItemInfoMaterial;

/// The lists in which the atelier shows the recipes that the player knows and that are in season.
///
/// "NoHave" leaves out what he has or is making already, unless he wishes for it or it's a
/// material. "LittleMore" are those for which he has some of what they take, but not all. "Limited"
/// are those with a start and an end.
class RecipeUtil {
 public:
  RecipeUtil() = delete;

  using Recipes = Master::Recipes;

  /// He has all that it takes, and may still use it. Money and a busy atelier don't matter.
  static bool isMakable(const ItemInfoRecipe& recipe);

  static Recipes findAllRecipes() { return Master::findAvailableRecipe(); }
  static Recipes findMakableAndNoHaveRecipes(bool limitedOnly = false);
  static Recipes findLittleMoreAndNoHaveRecipes(bool limitedOnly = false);
  /// What it makes brings a certificate nearer.
  static Recipes findNotAchivedCertAndNoHaveRecipe(bool limitedOnly = false);
  static Recipes findWishRecipe();
  /// Event items, then CDs, then food.
  static Recipes findFoodAndCdAndEventRecipes();

  static Recipes findAllLimitedRecipes() { return Master::findAvailableRecipe(true); }
  static Recipes findMakableAndNoHaveAndLimitedRecipes() {
    return findMakableAndNoHaveRecipes(true);
  }
  static Recipes findLittleMoreAndNoHaveAndLimitedRecipes() {
    return findLittleMoreAndNoHaveRecipes(true);
  }
  static Recipes findNotAchivedCertAndNoHaveAndLimitedRecipe() {
    return findNotAchivedCertAndNoHaveRecipe(true);
  }

  // Those that take a guest's coin.
  static std::vector<int> getCharaCoinIds();
  static Recipes findGuestItems();
  static Recipes findMakableGuestItems() { return extractMakableRecipes(findGuestItems()); }
  static Recipes findLittleMoreAndNoHaveGuestItems() {
    return extractLittleMoreAndNoHaveRecipes(findGuestItems());
  }

  // Those that the museum gives.
  static Recipes findMuseumBonusItems() { return Master::findMuseumUnlockdRecipe(); }
  static Recipes findMakableMuseumBonusItems() {
    return extractMakableRecipes(findMuseumBonusItems());
  }
  static Recipes findLittleMoreAndNoHaveMuseumBonusItems() {
    return extractLittleMoreAndNoHaveRecipes(findMuseumBonusItems());
  }

  static Recipes extractMakableRecipes(Recipes recipes);
  /// Also those that he has used as often as he may.
  static Recipes extractLittleMoreAndNoHaveRecipes(Recipes recipes);

  /// Opens the list of what can be made with it, or says that there is nothing. With `ignoreDuring`
  /// also what is out of season.
  static void transitMakeItemSceneByMaterial(const Ref<ItemInfo>& material,
                                             bool ignoreDuring = false);
};
