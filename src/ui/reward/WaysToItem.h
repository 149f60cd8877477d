#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/reward/CertInfo.h"
#include "model/shop/MedalShop.h"

/// One way in which the player can get an item, or could.
struct WayToItem {
  QString text;
  const char* icon = nullptr;   // of "ui/reward/marks.svg"
  Ref<ItemInfo> material = {};  // shown in its place
  // What its button opens, if it has one.
  Ref<ItemInfoRecipe> recipe = {};
  Ref<CertInfo> cert = {};
};

/// Shop, recipes, at most one certificate and one bonus of the museum, and the castle if its
/// shelves are known. Never empty: without any it says so.
std::vector<WayToItem> findWaysToItem(const ItemInfo& item, const Ref<MedalShop>& castle);
