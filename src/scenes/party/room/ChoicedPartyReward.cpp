/*
 * Keeps the sharing out as indexes into the list of candidates, with -1 for an open slot. What is
 * still free is worked out from those indexes at each call, so there is no second record to keep
 * in step. initialize has to come before setMemberItem, whose slots don't exist until then.
 */
#include "scenes/party/room/ChoicedPartyReward.h"

#include "model/Lookups.h"
#include "model/player/PerPlayer.h"

ChoicedPartyReward& ChoicedPartyReward::instance() {
  static auto* choice = new PerPlayer<ChoicedPartyReward>;
  return **choice;
}

void ChoicedPartyReward::initialize(Gifts items) {
  allCandidates = std::move(items);
  memberItemIndex = {NONE, NONE};
  viewerItemIndex = {NONE};
}

void ChoicedPartyReward::dispose() {
  allCandidates.reset();
  memberItemIndex.clear();
  viewerItemIndex.clear();
}

void ChoicedPartyReward::setMemberItem(int memberIndex, const Item& item) {
  choose(memberItemIndex.at(memberIndex), item);
}

void ChoicedPartyReward::setViewerItem(int slotIndex, const Item& item) {
  choose(viewerItemIndex.at(slotIndex), item);
}

void ChoicedPartyReward::choose(int& slot, const Item& item) const {
  Gifts free = choicableCandidatesWithNull();
  // With candidates A, A, B, where both A agree in id and number, the first slot to take A gets 0
  // and the next gets 1. The slot's own present isn't free during the search, and it stays if
  // nothing matches.
  auto equal = std::ranges::find_if(free, [&](const Ref<GuestGiftItem>& gift) {
    return gift && gift->itemInfoId == item.itemInfoId && gift->num == item.num;
  });
  if (equal != free.end()) slot = static_cast<int>(equal - free.begin());
}

ChoicedPartyReward::Gifts ChoicedPartyReward::choicableCandidatesAsArray() const {
  Gifts free = choicableCandidatesWithNull();
  std::erase_if(free, [](const Ref<GuestGiftItem>& gift) { return !gift; });
  return free;
}

ChoicedPartyReward::Gifts ChoicedPartyReward::choicableCandidatesWithNull() const {
  Gifts free = allCandidates.value_or(Gifts());
  for (const auto* chosen : {&memberItemIndex, &viewerItemIndex}) {
    for (int index : *chosen) {
      // Blanked and not erased, because choose uses a position in this list as an index into
      // allCandidates.
      if (candidate(index)) free[index] = nullptr;
    }
  }
  return free;
}

ChoicedPartyReward::Gifts ChoicedPartyReward::getMemberItems() const {
  return candidates(memberItemIndex);
}

ChoicedPartyReward::Gifts ChoicedPartyReward::getViewerItems() const {
  return candidates(viewerItemIndex);
}

Ref<GuestGiftItem> ChoicedPartyReward::getViewerItem(int index) {
  if (index >= std::ssize(viewerItemIndex)) viewerItemIndex.resize(index + 1, NONE);
  return candidate(viewerItemIndex.at(index));
}

bool ChoicedPartyReward::isFill() const {
  return std::ranges::count(memberItemIndex, NONE) + std::ranges::count(viewerItemIndex, NONE) == 0;
}

bool ChoicedPartyReward::isEnableExpand() const {
  // Four candidates, two members and one slot allow a second slot (3 < 4), but not a third (4 < 4
  // fails).
  return isReady() && viewerItemIndex.size() < MaxBagSize &&
         viewerItemIndex.size() + memberItemIndex.size() < allCandidates->size();
}

Ref<GuestGiftItem> ChoicedPartyReward::candidate(int index) const {
  return isReady() ? atPosition(*allCandidates, index) : nullptr;
}

ChoicedPartyReward::Gifts ChoicedPartyReward::candidates(const std::vector<int>& indexes) const {
  Gifts gifts;
  for (int index : indexes) gifts.push_back(candidate(index));
  return gifts;
}
