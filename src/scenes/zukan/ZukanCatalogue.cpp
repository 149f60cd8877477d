/*
 * Sorts the master's items into the groups of the encyclopedia and counts how many the player has.
 * Each group is a query to the item manager, passed through `ownedOrNot`, which keeps missing
 * items with a count of 0. `countOwned` and `progress` then work on such a list alone.
 */
#include "scenes/zukan/ZukanCatalogue.h"

#include <set>

#include "helper/item/ItemInfoUtil.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/player/UserData.h"

namespace {

ZukanCatalogue::Items ownedOrNot(const ItemInfoManager::Infos& infos) {
  ZukanCatalogue::Items items;
  for (const Ref<ItemInfo>& info : infos) {
    bool isOwned = DebugConfig::isDevelopment || ItemInfoUtil::getHaveItemNum(*info) > 0;
    items.push_back(Item::create(info->id, isOwned));
  }
  std::ranges::sort(items, {}, [](const Ref<Item>& item) { return item->itemInfoId; });
  return items;
}

}  // namespace

int ZukanCatalogue::shopRanks() {
  return DebugConfig::isDevelopment ? static_cast<int>(Master::shopLvlUpNeedNum().size())
                                    : UserData::viewer()->shopLevel;
}

ZukanCatalogue::Items ZukanCatalogue::ofShopRank(int rank) {
  return ownedOrNot(Master::itemInfoManager()->findItemInfoByShopLevel(rank));
}

ZukanCatalogue::Items ZukanCatalogue::ofAtelierLevel(int level) {
  Items recipes = ownedOrNot(Master::itemInfoManager()->findItemInfoRecipeByUnlockLevel(
      level, /*includeLimited=*/false, /*excludeCharaItems=*/false));
  // The entry that stands for no recipe isn't one to collect.
  std::erase_if(recipes, [](const Ref<Item>& recipe) {
    return recipe->itemInfoId == ItemInfoRecipe::ID_NO_RECIPE;
  });
  // Recipes that come with a level count as owned, whatever the player's stock says. Those of
  // level 0 keep the count from `ownedOrNot`.
  if (level > 0) {
    for (const Ref<Item>& recipe : recipes) recipe->num = 1;
  }
  return recipes;
}

ZukanCatalogue::Items ZukanCatalogue::ofSeries(const QString& series) {
  return ownedOrNot(Master::itemInfoManager()->findItemInfoBySeries(series));
}

ZukanCatalogue::Items ZukanCatalogue::withoutSeries() {
  std::set<int> madeByLevel;
  for (const Ref<ItemInfoRecipe>& recipe :
       Master::itemInfoManager()->findItemInfoByType<ItemInfoRecipe>()) {
    // A recipe of level 0 isn't noted, so what it makes can still appear in this group.
    if (recipe->unlockLevel >= 1) madeByLevel.insert(recipe->makeItemId);
  }
  // The shop's ranks begin at 1, so level 0 yields what no rank lists.
  auto infos = Master::itemInfoManager()->findItemInfoByShopLevel(0);
  std::erase_if(infos, [&](const Ref<ItemInfo>& info) {
    // What everybody begins with, entries that only hold a place, and money.
    bool isNothingToCollect = !info->kind() || info->id % 1000 == 0 || info->id == 2020 ||
                              info->getFileNameWithoutExtension() == "invalid";
    return !info->series.isEmpty() || isNothingToCollect || madeByLevel.contains(info->id);
  });
  return ownedOrNot(infos);
}

int ZukanCatalogue::countOwned(const Items& items) {
  // Counts entries, not pieces: an item with a count of 5 adds 1.
  return static_cast<int>(
      std::ranges::count_if(items, [](const Ref<Item>& item) { return item->num > 0; }));
}

QString ZukanCatalogue::progress(const Items& items) {
  return QString("%1 / %2").arg(countOwned(items)).arg(items.size());
}
