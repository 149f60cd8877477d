#pragma once

#include "model/player/UserData.h"

/// What the atelier asks about the player's things.
class AtelierHelper {
 public:
  AtelierHelper() = delete;

  /// He has at least so many of each.
  static bool hasAllItem(const std::vector<Ref<Item>>& items) {
    UserData& player = *UserData::viewer();
    return std::ranges::all_of(items, [&](const Ref<Item>& needed) {
      return player.getOrCreateItem(needed->itemInfoId)->num >= needed->num;
    });
  }
};
