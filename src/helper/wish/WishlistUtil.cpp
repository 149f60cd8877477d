/*
 * Splits a user's wishes into shop goods, decorations and materials, and can extend the materials
 * by what the wished things take to make. Each list starts from user.wishItems(), loses the
 * entries that fail its test, and has one taken off for the item in the making. Filtering copies
 * the list but not its entries, so a count changed in one list shows in the other.
 */
#include "helper/wish/WishlistUtil.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"

namespace {

using Wishes = WishlistUtil::Wishes;

/// False when none of them is being made.
bool takeOffWhatIsMade(const Wishes& wishes, const UserData& user) {
  Ref<ItemInfoRecipe> recipe = user.isMaking() ? user.makeItem.recipeInfo() : nullptr;
  int index = recipe ? WishlistUtil::indexOf(wishes, recipe->makeItemId) : -1;
  // The entry stays in the list even when this brings its count to 0.
  if (index >= 0) --wishes[index]->num;
  return index >= 0;
}

template <class Test>
Wishes select(Wishes wishes, Test test) {
  std::erase_if(wishes, [&](const Ref<WishItem>& wish) {
    Ref<ItemInfo> info = wish->itemInfo();
    return !info || !test(*info);
  });
  return wishes;
}

// Locked recipes count too. Two wished pieces that need 3 of a material each add 6, either to the
// entry already there or to a new one.
void addNeeds(Wishes& materials, const ItemInfo& wished, int num, const UserData& user) {
  auto recipe = Master::getRecipeByItemInfo(wished, /*allowLocked=*/true);
  if (!recipe || recipe->checkOverAvailableTimes(user)) return;
  for (const Ref<Item>& needed : recipe->needItems) {
    int index = WishlistUtil::indexOf(materials, needed->itemInfoId);
    Ref<WishItem> entry = index < 0 ? materials.emplace_back(make<WishItem>()) : materials[index];
    entry->itemInfoId = needed->itemInfoId;
    entry->num += needed->num * num;
  }
}

}  // namespace

Wishes WishlistUtil::getSellItems(const UserData& user) {
  Wishes wishes = select(user.wishItems(), [](const ItemInfo& info) { return info.isSellItem(); });
  takeOffWhatIsMade(wishes, user);
  return wishes;
}

Wishes WishlistUtil::getDecoItems(const UserData& user) {
  Wishes wishes = select(user.wishItems(), [](const ItemInfo& info) {
    return classOf<ItemInfoDeco>().isInstance(info);
  });
  takeOffWhatIsMade(wishes, user);
  return wishes;
}

Wishes WishlistUtil::getMaterialItems(const Ref<UserData>& user, bool includeNeeds) {
  if (!user) return {};
  Wishes all = user->wishItems();
  Wishes materials = select(all, ItemInfoUtil::isMaterial);
  bool tookOff = takeOffWhatIsMade(materials, *user);
  if (includeNeeds) {
    // As they are wished: what is needed of a wished material doesn't bring that one's needs.
    std::vector<int> counts;
    // Copied first, because addNeeds raises entries that both lists share. If a material is wished
    // for once and another wish needs 6 of it, its entry becomes 7, yet its own recipe is still
    // reckoned for 1.
    for (const Ref<WishItem>& wish : all) counts.push_back(wish->num);
    for (size_t i = 0; i < all.size(); ++i) {
      Ref<ItemInfo> wished = all[i]->itemInfo();
      if (wished && counts[i] > 0) addNeeds(materials, *wished, counts[i], *user);
    }
  }
  // The item being made may have got its entry only through the needs. It is taken off here in
  // that case, and not a second time otherwise.
  if (!tookOff) takeOffWhatIsMade(materials, *user);
  return materials;
}

Wishes WishlistUtil::getMaterialItemsWithoutHasItem(const Ref<UserData>& user, bool includeNeeds) {
  Wishes lacking;
  for (const Ref<WishItem>& entry : getMaterialItems(user, includeNeeds)) {
    // A need of 6 with 4 in stock leaves 2, and with 6 in stock the entry drops out; a real wish
    // keeps its number whatever he has.
    if (!entry->isAcuallyWished) entry->num -= user->countItem(entry->itemInfoId);
    if (entry->isAcuallyWished || entry->num > 0) lacking.push_back(entry);
  }
  return lacking;
}

int WishlistUtil::indexOf(const Wishes& wishes, int itemId) {
  auto found =
      std::ranges::find_if(wishes, [&](const auto& wish) { return wish->itemInfoId == itemId; });
  return found == wishes.end() ? -1 : static_cast<int>(found - wishes.begin());
}
