#pragma once

#include "model/Item.h"
#include "ui/item/ItemIcon.h"

/// The things in a pack, side by side around the origin of `row`, with their tops on it.
inline std::vector<Ref<ItemIcon>> addPackContents(Container& row,
                                                  const std::vector<Ref<Item>>& items, int size,
                                                  int step) {
  std::vector<Ref<ItemIcon>> icons;
  double x = -std::round((step * (std::ssize(items) - 1) + size) / 2.);
  for (const Ref<Item>& item : items) {
    icons.push_back(row.addChild(ItemIcon::create(item, size)));
    icons.back()->setX(std::exchange(x, x + step));
  }
  return icons;
}
