#pragma once

#include <QStringList>
#include <array>
#include <vector>

#include "platform/base/Object.h"

class ItemInfo;
class TravelInfo;

/// Who gets which of the things that the creature has found on its outing: one for each place in
/// the player's bag, one for each companion. The picks outlive the screen and the outing itself,
/// since the return at home shows them. An empty place reads as null.
class ChoicedGift {
 public:
  using Infos = std::vector<Ref<ItemInfo>>;

  /// At first, and for another player, it holds what his record says was found.
  static ChoicedGift& instance();

  /// Nothing is picked any more. The destination is taken from the player's record.
  void reset(Infos found);
  /// The same, if the record has come to tell of other things than these.
  void followRecord();

  /// By id. Two of a kind are two candidates.
  const Infos& allCandidates() const { return allCandidates_; }
  /// Those that nobody has got yet; the same with gaps where the others were.
  Infos choicableCandidatesAsArray() const;
  Infos choicableCandidatesWithNull() const;

  // What the place held is free again. Nothing changes when no such thing is free.
  void setMemberItem(int memberIndex, const ItemInfo& info);
  void setViewerItem(int slotIndex, const ItemInfo& info);

  Ref<ItemInfo> getMemberItem(int index) const { return at(memberItemIndex_.at(index)); }
  Infos getMemberItems() const { return {getMemberItem(0), getMemberItem(1)}; }
  /// The bag has that place from now on.
  Ref<ItemInfo> getViewerItem(int index) { return at(viewerSlot(index)); }
  Infos getViewerItems() const;
  bool isFill() const;

  void setMemberNames(const QString& name1, const QString& name2) { memberNames = {name1, name2}; }
  QStringList memberNames{"", ""};
  Ref<TravelInfo> travelInfo;

 private:
  static constexpr int Empty = -1;

  ChoicedGift() = default;
  Ref<ItemInfo> at(int candidate) const;
  bool isHeld(int candidate) const;
  int& viewerSlot(int index);
  void fill(int& slot, const ItemInfo& info);

  Infos allCandidates_;
  std::vector<int> viewerItemIndex_{Empty};
  std::array<int, 2> memberItemIndex_{Empty, Empty};
};
