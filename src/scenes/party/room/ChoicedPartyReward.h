#pragma once

#include <array>

#include "model/guest/GuestGiftItem.h"

/// Who takes which of the guests' presents: one for each of the two members, and one for each slot
/// of the player's bag. It outlives the room, and the creature's return shows it at home.
///
/// A present is known by its place among all candidates, as the server knows it.
class ChoicedPartyReward {
 public:
  using Gifts = std::vector<Ref<GuestGiftItem>>;
  static constexpr int NONE = -1, MaxBagSize = 3;

  static ChoicedPartyReward& instance();

  /// A choice is under way.
  bool isReady() const { return allCandidates.has_value(); }
  /// Nothing is chosen, and the bag has one slot.
  void initialize(Gifts items);
  /// Forgets all but the names.
  void dispose();

  // Each takes the first free candidate that equals the item, and frees the one it had.
  void setMemberItem(int memberIndex, const Item& item);
  void setViewerItem(int slotIndex, const Item& item);
  void setMemberNames(const QString& name1, const QString& name2) { memberNames = {name1, name2}; }

  Gifts choicableCandidatesAsArray() const;
  /// Null in the place of a chosen one.
  Gifts choicableCandidatesWithNull() const;

  // Null where nothing is chosen.
  Gifts getMemberItems() const;
  Ref<GuestGiftItem> getMemberItem(int index) const { return candidate(memberItemIndex.at(index)); }
  Gifts getViewerItems() const;
  /// The bag grows until it has that slot.
  Ref<GuestGiftItem> getViewerItem(int index);

  bool isFill() const;
  /// There is room for another slot, and a present to put into it.
  bool isEnableExpand() const;

  std::optional<Gifts> allCandidates;
  std::vector<int> memberItemIndex, viewerItemIndex;
  std::array<QString, 2> memberNames;

 private:
  Ref<GuestGiftItem> candidate(int index) const;
  Gifts candidates(const std::vector<int>& indexes) const;
  void choose(int& slot, const Item& item) const;
};
