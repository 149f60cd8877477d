/*
 * Fills a catalogue and a player by plain arithmetic on the ids, then times applying one and the
 * same set of changes again and again.
 */
#include "Measures.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "support/World.h"

namespace {

/// 100 changed items, 20 of them materials, for a player with 5,000 of a catalogue's 20,000 items.
/// A fifth of the catalogue are recipes of three materials each.
AddMeasure change("record.change", [] {
  World world;
  constexpr int Recipes = 4000, Materials = 1000, All = 20'000, Owned = 5000, Changed = 100;
  auto catalogue = make<ItemInfoManager>();
  auto add = [&](int id, const Ref<ItemInfo>& info) {
    info->id = id;
    info->name = QString("もの%1").arg(id);
    catalogue->itemInfoMap[id] = info;
  };
  for (int i = 0; i < Materials; ++i) add(i, make<ItemInfoMaterial>());
  for (int i = Materials; i < All - Recipes; ++i) add(i, make<ItemInfoFood>());
  for (int i = All - Recipes; i < All; ++i) {
    auto recipe = make<ItemInfoRecipe>();
    // Recipes 16,000 to 19,999 make the foods 12,000 to 15,999.
    recipe->makeItemId = i - Recipes;
    recipe->unlockLevel = i % 40 + 1;
    for (int k = 0; k < 3; ++k) {
      // Stays below 1,000, so it's always a material: recipe 16,000 needs one each of 0, 331 and
      // 662.
      recipe->needItems.push_back(Item::create((i * 7 + k * 331) % Materials, i % 5 + 1));
    }
    add(i, recipe);
  }
  Master::set(catalogue);
  auto player = UserData::viewer();
  player->atelierLevel = 30;
  for (int i = 0; i < Owned; ++i) player->getOrCreateItem(i)->num = i % 9;
  auto changes = make<ChangeValues>();
  for (int i = 0; i < Changed; ++i) {
    // Ids 0, 50, … 4,950: the first 20 lie below 1,000, and all are owned.
    changes->items[i * 50] = {{.prev = 0, .current = i % 9, .add = 1}, World::now};
  }
  // With few makable recipes the figure would say little about a real player.
  if (Master::findMakableRecipe().size() < 100) throw std::logic_error("hardly anything to make");
  return medianMs([&] { player->applyChangeValues(changes); });
});

}  // namespace
