/*
 * Gives each big button of the atelier its row of tabs. A tab finds its recipes either by the
 * class of the item made or by a query from `RecipeUtil`. Building a row looks nothing up: the
 * query is only stored, and runs when the tab is asked for its recipes, so the list fits the
 * player's state at that moment.
 */
#include "scenes/atelier/RecipeCategory.h"

#include "helper/item/RecipeUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"

namespace {

// `KindByType` keeps a reference to the class info, not a copy, so what `classOf` returns has to
// outlive the tab.
template <class Made>
Ref<RecipeKind> kindThatMakes(const char* caption) {
  return make<KindByType>(caption, classOf<Made>());
}

Ref<RecipeKind> kindFoundBy(const char* caption, KindByFunction::Query query) {
  return make<KindByFunction>(caption, query);
}

// The one helper that gives its tab a sort of its own, which takes the place of the player's
// choice.
Ref<RecipeKind> littleMoreKind(KindByFunction::Query query) {
  return make<KindByFunction>("あと少し", query, Sort::COLLECT_SCORE_ASCENT);
}

}  // namespace

// Makes new objects on each call, so a caller who compares tabs has to keep the ones he got. The
// view has five long tabs, so a sixth kind would find no button.
std::vector<Ref<RecipeKind>> getKinds(RecipeCategory category) {
  switch (category) {
    case RecipeCategory::NORMAL:
      return {kindThatMakes<ItemInfoWall>("かべ"), kindThatMakes<ItemInfoFloor>("ゆか"),
              kindThatMakes<ItemInfoTable>("テーブル"), kindThatMakes<ItemInfoObj>("もの"),
              kindThatMakes<ItemInfoClothes>("きせかえ")};
    // Four tabs go by class. The last gathers items of several sorts, which no single class
    // covers, and therefore uses a query.
    case RecipeCategory::DECO_SOZAI:
      return {
          kindThatMakes<ItemInfoSmallObj>("こもの"), kindThatMakes<ItemInfoOverWall>("かべはり"),
          kindThatMakes<ItemInfoCeiling>("てんじょう"), kindThatMakes<ItemInfoMaterial>("そざい"),
          kindFoundBy("CD・その他", RecipeUtil::findFoodAndCdAndEventRecipes)};
    case RecipeCategory::OSUSUME:
      // The lambdas capture nothing, so they convert to the plain function pointer that `Query`
      // is. One that captured a variable would not compile here.
      return {
          kindFoundBy("材料そろっている", [] { return RecipeUtil::findMakableAndNoHaveRecipes(); }),
          littleMoreKind([] { return RecipeUtil::findLittleMoreAndNoHaveRecipes(); }),
          kindFoundBy("賞状もらえる",
                      [] { return RecipeUtil::findNotAchivedCertAndNoHaveRecipe(); }),
          kindFoundBy("ほしいもの", RecipeUtil::findWishRecipe)};
    case RecipeCategory::KIKAN_GENTEI:
      return {kindFoundBy("材料そろってる", RecipeUtil::findMakableAndNoHaveAndLimitedRecipes),
              littleMoreKind(RecipeUtil::findLittleMoreAndNoHaveAndLimitedRecipes),
              kindFoundBy("賞状もらえる", RecipeUtil::findNotAchivedCertAndNoHaveAndLimitedRecipe),
              kindFoundBy("すべて", RecipeUtil::findAllLimitedRecipes)};
    case RecipeCategory::CHARA_ITEMS:
      return {kindFoundBy("材料そろってる", RecipeUtil::findMakableGuestItems),
              littleMoreKind(RecipeUtil::findLittleMoreAndNoHaveGuestItems),
              kindFoundBy("すべて", RecipeUtil::findGuestItems)};
    case RecipeCategory::MUSEUM_BONUS:
      return {kindFoundBy("材料そろってる", RecipeUtil::findMakableMuseumBonusItems),
              littleMoreKind(RecipeUtil::findLittleMoreAndNoHaveMuseumBonusItems),
              kindFoundBy("すべて", RecipeUtil::findMuseumBonusItems)};
  }
  // Reached only by a value outside the enum, since all six categories return above. A new
  // category without a case would end up here, with no tabs.
  return {};
}
