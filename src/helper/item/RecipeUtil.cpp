/*
 * Filters the catalogue's recipes into the lists of the atelier by comparing them with the
 * player's record. The `find` methods fetch recipes from `Master`, and the `extract` methods and
 * small predicates narrow them down through `keepRecipes`. What counts as already had depends on
 * the item counts, the wishes and the product now in the atelier. The last method goes the other
 * way, from a material to a scene with the recipes that take it.
 */
#include "helper/item/RecipeUtil.h"

#include "helper/item/AtelierHelper.h"
#include "helper/item/ItemUtil.h"
#include "helper/shop/ShopCertHelpler.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoWishRecipe.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "scenes/select/MakeItemScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

namespace {

// Works on its own copy and keeps the order, so the caller's list stays as it was unless it was
// moved in.
template <class Test>
Master::Recipes keepRecipes(Master::Recipes recipes, Test test) {
  std::erase_if(recipes, [&](const Ref<ItemInfoRecipe>& recipe) { return !test(*recipe); });
  return recipes;
}

bool makesMaterial(const ItemInfoRecipe& recipe) {
  return classOf<ItemInfoMaterial>().isInstance(recipe.makeItemInfo());
}

bool makesWished(const ItemInfoRecipe& recipe) {
  const std::vector<int>& wishes = UserData::viewer()->wishItemIds;
  return std::ranges::find(wishes, recipe.makeItemId) != wishes.end();
}

/// One more of it is welcome, however many the player has.
bool isAlwaysWelcome(const ItemInfoRecipe& recipe) {
  return makesWished(recipe) || makesMaterial(recipe) ||
         classOf<ItemInfoWishRecipe>().isInstance(recipe);
}

// Empty when nothing is being made or the item in the atelier has no recipe. An empty optional
// equals no id, so comparisons with it need no extra check.
std::optional<int> productInAtelier() {
  const UserData& player = *UserData::viewer();
  Ref<ItemInfoRecipe> recipe = player.isMaking() ? player.makeItem.recipeInfo() : nullptr;
  return recipe ? std::optional(recipe->makeItemId) : std::nullopt;
}

// Surplus of one ingredient can't stand in for another, hence the `min`. With 3 of A and 2 of B
// needed, and 5 of A and none of B in the bag, it counts 3 of 5 and the recipe is kept. With
// nothing or with everything at hand it's dropped.
bool isPartlyCollected(const ItemInfoRecipe& recipe) {
  const UserData& player = *UserData::viewer();
  int count = 0, sum = 0;
  for (const Ref<Item>& needed : recipe.needItems) {
    count += std::min(player.countItem(needed->itemInfoId), needed->num);
    sum += needed->num;
  }
  return count > 0 && count < sum;
}

// A certificate without a making condition is helped by a product that the player doesn't hold.
// Otherwise the times he has made it count, not the pieces he holds: if 3 are needed, a `makeNum`
// of 2 still helps and 3 no longer does. A product that the condition doesn't list never helps.
bool helpsToward(const CertInfo& cert, int productId) {
  Ref<Item> product = UserData::viewer()->getItem(productId);
  if (!cert.isAchieveCondition("ConditionMakeItems")) return !product || product->num == 0;
  Value needed = cert.achieveCondition["makeItems"][QString::number(productId)];
  return needed.isNumber() && (product ? product->makeNum : 0) < needed.toInt();
}

}  // namespace

bool RecipeUtil::isMakable(const ItemInfoRecipe& recipe) {
  return !recipe.isOverAvailableTimes() && AtelierHelper::hasAllItem(recipe.needItems);
}

// A wished product or a material stays in the list even while the atelier is making it.
// `isMakable` comes first, so `getOrCreateItem` adds no empty records for recipes that fail it.
RecipeUtil::Recipes RecipeUtil::extractMakableRecipes(Recipes recipes) {
  std::optional<int> inAtelier = productInAtelier();
  auto isNew = [&](int id) {
    return id != inAtelier && UserData::viewer()->getOrCreateItem(id)->num == 0;
  };
  return keepRecipes(std::move(recipes), [&](const ItemInfoRecipe& recipe) {
    return isMakable(recipe) && (isNew(recipe.makeItemId) || isAlwaysWelcome(recipe));
  });
}

RecipeUtil::Recipes RecipeUtil::extractLittleMoreAndNoHaveRecipes(Recipes recipes) {
  std::optional<int> inAtelier = productInAtelier();
  return keepRecipes(std::move(recipes), [&](const ItemInfoRecipe& recipe) {
    if (!isPartlyCollected(recipe)) return false;
    // Stricter than `extractMakableRecipes`: a wished product that is being made drops out here,
    // and a material alone gets past this line.
    if (recipe.makeItemId == inAtelier && !makesMaterial(recipe)) return false;
    return UserData::viewer()->countItem(recipe.makeItemId) <= 0 || isAlwaysWelcome(recipe);
  });
}

RecipeUtil::Recipes RecipeUtil::findMakableAndNoHaveRecipes(bool limitedOnly) {
  return extractMakableRecipes(Master::findAvailableRecipe(limitedOnly));
}

// The extraction doesn't look at how often a recipe may be used, so used-up ones are taken out
// here.
RecipeUtil::Recipes RecipeUtil::findLittleMoreAndNoHaveRecipes(bool limitedOnly) {
  return keepRecipes(extractLittleMoreAndNoHaveRecipes(Master::findAvailableRecipe(limitedOnly)),
                     [](const ItemInfoRecipe& recipe) { return !recipe.isOverAvailableTimes(); });
}

RecipeUtil::Recipes RecipeUtil::findNotAchivedCertAndNoHaveRecipe(bool limitedOnly) {
  ShopCertHelpler certs;
  return keepRecipes(Master::findAvailableRecipe(limitedOnly), [&](const ItemInfoRecipe& recipe) {
    // Products that belong to no certificate give null and are left out.
    Ref<CertInfo> cert = certs.getCertByItemId(recipe.makeItemId);
    return cert && helpsToward(*cert, recipe.makeItemId);
  });
}

RecipeUtil::Recipes RecipeUtil::findWishRecipe() {
  return keepRecipes(findAllRecipes(), makesWished);
}

RecipeUtil::Recipes RecipeUtil::findFoodAndCdAndEventRecipes() {
  Recipes all;
  for (const auto* kind :
       {&classOf<ItemInfoEvent>(), &classOf<ItemInfoCd>(), &classOf<ItemInfoFood>()}) {
    std::ranges::copy(Master::findAvailableRecipeByItemInfo(*kind), std::back_inserter(all));
  }
  return all;
}

std::vector<int> RecipeUtil::getCharaCoinIds() {
  std::vector<int> ids;
  for (const auto& material : Master::itemInfoManager()->findItemInfoByType<ItemInfoMaterial>()) {
    if (material->isCharaCoin()) ids.push_back(material->id);
  }
  return ids;
}

RecipeUtil::Recipes RecipeUtil::findGuestItems() {
  return Master::findAvailableRecipeByItemInfoMaterialIds(getCharaCoinIds());
}

// A null material is ignored. With no recipe to show, an alert takes the place of an empty scene.
void RecipeUtil::transitMakeItemSceneByMaterial(const Ref<ItemInfo>& material, bool ignoreDuring) {
  if (!material) return;
  // They come in the order of their ids.
  Recipes recipes = Master::findAvailableRecipeByItemInfoMaterial(*material, ignoreDuring);
  if (recipes.empty()) {
    TamveloDialog::showAlert("",
                             "現在はこの素材を材料に含むアイテムはありません。"
                             "工房レベルを上げることで製造可能なアイテムが追加されたり、"
                             "今後のアプリ更新で追加される可能性があります。");
    return;
  }
  // The scene gets items made from the recipes' own ids, not from those of their products.
  Director::pushScene(make<MakeItemScene>(ItemUtil::itemInfoToItem(recipes),
                                          "材料に" + material->name + "を含むもの"));
}
