#pragma once

#include "model/player/UserData.h"

class ItemInfoEquipment;

/// Whether an item is in use in a room.
class EquipmentHelper {
 public:
  EquipmentHelper() = delete;

  static bool isEquipped(const Equipments& equipments, int itemId);
  /// He has only one, and it stands in that room, so no other can have it. "Nothing" fits into any
  /// number.
  static bool isOnlyOneIn(const Equipments& room, const ItemInfoEquipment& info);
  /// The viewer could wear it or put it into his room, and doesn't yet. Music and "nothing" aren't
  /// seen there.
  static bool awaitsUse(const ItemInfo& info);
  /// Materials in their cases don't count.
  static bool isPlacedDeco(const DecoLayout& layout, int itemId);
  static bool isUsedInRoom(const UserData& user, int itemId) {
    return isEquipped(user.equipments, itemId) || isPlacedDeco(user.decoLayout, itemId);
  }
  /// How often it is placed; 0 for all that is no decoration which a room can hold.
  static int countPlacedDeco(const DecoLayout& layout, const ItemInfo& info);
};
