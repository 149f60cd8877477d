#pragma once

#include "scenes/select/sort/Sort.h"

class AlertYellowText;
class Item;
class ItemIconButton;
class ItemInfo;
class TmButton;

/// What the pickers of clothes, furniture and decorations for a party do alike, for the event that
/// the player looks at.
class PartyItemRules {
 public:
  PartyItemRules() = delete;

  /// Those of a kind that he has, and that count in the party room.
  static std::vector<Ref<Item>> usableItems(const ClassInfo& kind);
  static Sort::List sorts();
  /// What the event calls its level; no text without one.
  static QString levelName();

  /// His level in the event hasn't brought one of its parameters yet.
  static bool isLocked(const ItemInfo& info);
  static void darkenIfLocked(ItemIconButton& cell);
  /// For a locked item the button is off, and the notice says why. Null is never locked.
  static void showLock(const Ref<ItemInfo>& info, TmButton& button, AlertYellowText& notice);
};
