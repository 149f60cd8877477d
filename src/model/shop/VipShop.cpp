/*
 * Picks from the K-money shop what the player can see or buy, and draws a material pack to
 * recommend. For that, the buyable items are narrowed to packs of materials, scored by what the
 * player lacks for his recipes, and then drawn by weight. Each call starts again from `items`, so
 * no earlier result can go stale.
 */
#include "model/shop/VipShop.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

// The list comes by value, so the erasing leaves the shop's own `items` alone.
VipShop::Items those(VipShop::Items items, bool (VipShopItem::*test)() const) {
  std::erase_if(items, [test](const Ref<VipShopItem>& item) { return !((*item).*test)(); });
  return items;
}

bool isWorthMaking(const ItemInfoRecipe& recipe) {
  auto material = recipe.makeItemInfo().as<ItemInfoMaterial>();
  if (material && material->materialType == ItemInfoMaterial::TYPE_LIMITED) return false;
  // What the player doesn't have yet is worth making; a second one only if it is a material and
  // the recipe has times left.
  return UserData::viewer()->getHaveItemNum(recipe.makeItemId) == 0 ||
         (material && !recipe.isOverAvailableTimes());
}

}  // namespace

bool VipShopItem::linedUp() const {
  return (flag <= 0 || UserData::viewer()->flags.get(flag)) && isDuring(GameClock::now());
}

bool VipShopItem::isSozaiPack() const {
  return std::ranges::all_of(items, [](const Ref<Item>& item) {
    return static_cast<bool>(item->itemInfo().as<ItemInfoMaterial>());
  });
}

VipShop::Items VipShop::getLineUpItems() const {
  Items linedUp = those(items, &VipShopItem::linedUp);
  // Stable, so items of equal priority keep the order of `items`.
  std::ranges::stable_sort(linedUp, std::greater(),
                           [](const auto& item) { return item->priority; });
  return linedUp;
}

VipShop::Items VipShop::getBuyableItems() const {
  return those(items, &VipShopItem::buyable);
}

VipShop::Items VipShop::sozaiPackItems() const {
  return those(getBuyableItems(), &VipShopItem::isSozaiPack);
}

std::vector<VipShopItemAndScore> VipShop::scoredSozaiPackItems() const {
  std::vector<VipShopItemAndScore> packs;
  for (const auto& item : sozaiPackItems()) packs.push_back({item});
  for (const auto& recipe : Master::findAvailableRecipe(true)) {
    if (!isWorthMaking(*recipe)) continue;
    for (const auto& needed : recipe->needItems) {
      // If 5 are needed and the player has 2, each pack that contains the thing gains 3. Each
      // recipe is held against the full stock, so the lacks of several recipes add up.
      int lack = needed->num - UserData::viewer()->getHaveItemNum(needed->itemInfoId);
      for (VipShopItemAndScore& pack : packs) {
        if (lack > 0 && pack.item->contains(needed->itemInfoId)) pack.score += lack;
      }
    }
  }
  std::erase_if(packs, [](const VipShopItemAndScore& pack) { return pack.score <= 0; });
  return packs;
}

Ref<VipShopItem> VipShop::recommendedSozaiPackItem() const {
  // The sum of all weights has to be a number too.
  const qint64 heaviest = std::numeric_limits<int>::max() / std::max<qint64>(std::ssize(items), 1);
  WeightedRandomChoicer<Ref<VipShopItem>> choicer;
  for (const VipShopItemAndScore& pack : scoredSozaiPackItems()) {
    // A score of 3 and a priority of 20 weigh 3020. The cap is the largest int divided by the
    // number of items, so even the sum of all weights fits into an int.
    int weight = static_cast<int>(std::clamp<qint64>(pack.priority(), 0, heaviest));
    if (weight > 0) choicer.add(pack.item, weight);
  }
  return choicer.length() > 0 ? choicer.choice() : nullptr;
}
