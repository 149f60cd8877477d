/*
 * Keeps the picks of souvenirs for the player and two companions. A pick is an index into
 * allCandidates_, or Empty, so two things with the same id can be told apart, and a new list of
 * candidates has to clear the picks. reset does so, and followRecord calls it only when the
 * player's record no longer fits. The setters go through fill, which finds a free candidate by id.
 */
#include "scenes/travel/ChoicedGift.h"

#include "model/itemInfo/ItemInfo.h"
#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"

ChoicedGift& ChoicedGift::instance() {
  static auto* kept = new PerPlayer<std::optional<ChoicedGift>>;
  std::optional<ChoicedGift>& choice = **kept;
  if (!choice) {
    choice = ChoicedGift();
    choice->reset(UserData::viewer()->travel.giftCandidateItems());
  }
  return *choice;
}

void ChoicedGift::reset(Infos found) {
  // The order by id gives the same list, however the record happens to order its items.
  std::ranges::sort(found, {}, [](const auto& item) { return item->id; });
  allCandidates_ = std::move(found);
  viewerItemIndex_ = {Empty};
  memberItemIndex_ = {Empty, Empty};
  travelInfo = UserData::viewer()->travel.travelInfo();
}

void ChoicedGift::followRecord() {
  const Travel& travel = UserData::viewer()->travel;
  Infos found = travel.giftCandidateItems();
  auto id = [](const auto& item) { return item->id; };
  // The picks survive only if the outing is the same, the opened places still fit the bag, and the
  // same ids occur equally often. Order doesn't count: 5, 8, 5 matches 5, 5, 8, but 5, 8, 8
  // doesn't.
  bool isSame = travelInfo && travelInfo->id == travel.travelInfoId &&
                std::ssize(viewerItemIndex_) <= travel.giftBagSize &&
                std::ranges::is_permutation(found, allCandidates_, {}, id, id);
  if (!isSame) reset(std::move(found));
}

ChoicedGift::Infos ChoicedGift::choicableCandidatesWithNull() const {
  Infos free = allCandidates_;
  for (int i = 0; i < std::ssize(free); ++i) {
    if (isHeld(i)) free[i] = nullptr;
  }
  return free;
}

ChoicedGift::Infos ChoicedGift::choicableCandidatesAsArray() const {
  Infos free = choicableCandidatesWithNull();
  std::erase_if(free, [](const auto& item) { return !item; });
  return free;
}

void ChoicedGift::setMemberItem(int memberIndex, const ItemInfo& info) {
  fill(memberItemIndex_.at(memberIndex), info);
}

void ChoicedGift::setViewerItem(int slotIndex, const ItemInfo& info) {
  fill(viewerSlot(slotIndex), info);
}

ChoicedGift::Infos ChoicedGift::getViewerItems() const {
  Infos items;
  for (int candidate : viewerItemIndex_) items.push_back(at(candidate));
  return items;
}

// Full means that no place holds Empty. Only places of the bag that have been opened count, so
// looking at a further one with getViewerItem can turn this false.
bool ChoicedGift::isFill() const {
  return !isHeld(Empty);
}

Ref<ItemInfo> ChoicedGift::at(int candidate) const {
  return candidate >= 0 && candidate < std::ssize(allCandidates_) ? allCandidates_[candidate]
                                                                  : nullptr;
}

bool ChoicedGift::isHeld(int candidate) const {
  return std::ranges::count(viewerItemIndex_, candidate) > 0 ||
         std::ranges::count(memberItemIndex_, candidate) > 0;
}

int& ChoicedGift::viewerSlot(int index) {
  // With one place so far, index 2 makes three, and the new ones are Empty.
  if (index >= std::ssize(viewerItemIndex_)) viewerItemIndex_.resize(index + 1, Empty);
  return viewerItemIndex_.at(index);
}

void ChoicedGift::fill(int& slot, const ItemInfo& info) {
  for (int i = 0; i < std::ssize(allCandidates_); ++i) {
    // For ids 5, 5, 8 with index 0 taken, asking for 5 gives index 1. The slot's own old pick
    // still counts as held during the search, and becomes free only when the slot is overwritten.
    // With no match the slot keeps what it had.
    if (allCandidates_[i]->id != info.id || isHeld(i)) continue;
    slot = i;
    return;
  }
}
