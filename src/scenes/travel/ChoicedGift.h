#pragma once

#include <algorithm>
#include <vector>

#include "model/Travel.h"
#include "model/itemInfo/ItemInfo.h"

/// What the player takes home from an outing, out of what the creature has found.
class ChoicedGift {
 public:
  ChoicedGift() = delete;

  static void reset(std::vector<Ref<ItemInfo>> found) {
    std::ranges::sort(found, {}, [](const auto& item) { return item->id; });
    candidates = std::move(found);
  }
  static inline std::vector<Ref<ItemInfo>> candidates;
  static inline Ref<TravelInfo> travelInfo;  // where they are from
};
