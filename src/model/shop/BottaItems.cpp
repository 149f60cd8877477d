/*
 * Answers questions about the material shop's draw from each item's weight and status, such as
 * chances, positions and counts.
 */
#include "model/shop/BottaItems.h"

#include "model/Master.h"

Ref<ItemInfo> BottaItem::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

std::vector<double> BottaItems::getPercents() const {
  auto weightOf = [](const BottaItem& item) { return item.isBuyable() ? item.weight : 0; };
  double sum = 0;
  for (const BottaItem& item : items) sum += weightOf(item);
  std::vector<double> percents;
  percents.reserve(items.size());
  for (const BottaItem& item : items) {
    percents.push_back(sum > 0 ? std::floor(weightOf(item) * 1000.0 / sum + 0.5) / 10 : 0);
  }
  return percents;
}

int BottaItems::getItemIndex(const BottaItem& bottaItem) const {
  auto found = std::ranges::find(items, bottaItem.itemInfoId, &BottaItem::itemInfoId);
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

// The search compares ids alone, so a stand-alone entry with just the id will do. The pointer is
// into `items` and ends when that vector reallocates.
BottaItem* BottaItems::getItemByItemId(int itemId) {
  int index = getItemIndex({.itemInfoId = itemId});
  return index < 0 ? nullptr : &items[index];
}

int BottaItems::inDustBoxItemNum() const {
  return static_cast<int>(std::ranges::count_if(items, &BottaItem::isInDustBox));
}

int BottaItems::gotItemNum() const {
  return static_cast<int>(std::ranges::count_if(
      items, [](const BottaItem& item) { return item.status > BottaItem::NotDrawn; }));
}
