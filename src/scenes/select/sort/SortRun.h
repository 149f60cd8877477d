#pragma once

#include <span>

#include "scenes/select/sort/SortFunctions.h"

class Item;

/// An element of a list, as the rules see it.
struct Sortee {
  const Item* item;       // null for other elements
  const ItemInfo* entry;  // the item's, or the element itself; null when there is none
  int itemId;
  unsigned index;  // in the list
};

/// What holds for one sorting of one list.
struct SortRun {
  /// What is known of the first recipe for an item that the player can use now.
  struct Making {
    bool isAsked = false;
    int recipeId = 0;  // 0 when there is none
    double collectScore = 0;
  };

  std::span<const Sortee> elements;
  bool byReleaseDate = false;
  /// By the indexes of an item's parameters, of which there are few combinations.
  std::map<std::u16string, double> levelTieBreaks = {};
  /// Filled for all elements when a rule first asks.
  std::optional<IdTable<Making>> makings = {};
};

/// Items and entries lie all over the memory, and waiting for one after the other would take most
/// of a sort's time. So they are gone through in batches: a short loop asks for what the whole
/// batch will need, and the work that follows finds it there.
template <class T>
void inBatches(std::span<T> all, auto work) {
  constexpr size_t Size = 64;
  for (size_t at = 0; at < all.size(); at += Size) {
    work(all.subspan(at, std::min(Size, all.size() - at)));
  }
}
