#pragma once

#include "model/guest/Guest.h"
#include "quorbi/util/BitSet.h"

/// How far the player has come in one party event.
class PartyEventData : public Object {
 public:
  enum Flag : int {
    // The steps of the tutorial that he has done.
    StartedParty,
    CompletedParty,
    AddedItem,
    StartedMakeItem,
    CompletedMakeItem,
    LaidOutRoom,
    // What he has been congratulated on.
    ToldOneComplete,  // all guests, or all items
    ToldCleared,      // both
    ToldAllCerts,
  };

  int eventId = 0;
  int exp = 0, level = 1, needExp = 0;
  std::map<int, Ref<Item>> items;
  std::map<int, Ref<Guest>> guests;
  BitSet flags;
  std::map<int, int> partyNameCounter, guestVisitCount;
  FIELDS(eventId, exp, level, needExp, items, guests, flags, partyNameCounter, guestVisitCount)

  Ref<PartyEventInfo> info() const;  // or null
  int getNeedExp(int level) const;   // 0 at the top
  int needNextLevelExp() const { return getNeedExp(level); }

  int getPartyNameCount(int id) const;
  void addPartyNameCount(int id) { ++partyNameCounter[id]; }
  int totalPartyCount() const;

  /// One whom he hasn't met comes into being by being asked for, at level 0, and stays.
  Ref<Guest> getGuestById(int guestId);
  std::vector<Ref<Guest>> getAllEnableGuests() const;
  void addVisitedGuest(int guestId) { ++guestVisitCount[guestId]; }
};
