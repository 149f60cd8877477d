#pragma once

#include "model/deco/DecoLayout.h"
#include "model/guest/PartyGuest.h"
#include "model/player/Equipments.h"

class PartyEventNameInfo;

/// The player's party room, and the party in it.
class RoomSlot : public Object {
 public:
  int partyEventId = 0;
  Equipments equipments;
  DecoLayout decoLayout;
  QDateTime guestLeaveDate;
  QDateTime availableDate;  // when it has been cleaned
  std::vector<Ref<PartyGuest>> partyGuests;
  QString friend1, friend2;
  int friend1ClothesId = 0, friend2ClothesId = 0;
  int partyNameId = 0, partyNameCount = 0;
  int giftCandidateNum = 0;
  int giftBagSize = 0;  // so many of the guests' presents he may keep
  int partyEventExp = 0;
  FIELDS(partyEventId, equipments, decoLayout, guestLeaveDate, availableDate, partyGuests, friend1,
         friend2, friend1ClothesId, friend2ClothesId, partyNameId, partyNameCount, giftCandidateNum,
         giftBagSize, partyEventExp)

  /// In the event that is on; null without one.
  Ref<PartyEventNameInfo> partyNameInfo() const;
  Ref<ItemInfoClothes> friend1Clothes() const;
  Ref<ItemInfoClothes> friend2Clothes() const;

  bool isGuestStaying(const QDateTime& now) const {
    return guestLeaveDate.isValid() && now < guestLeaveDate;
  }
  /// The guests have left, and their presents wait.
  bool isAvailableComplete(const QDateTime& now) const {
    return !isGuestStaying(now) && !partyGuests.empty();
  }
};
