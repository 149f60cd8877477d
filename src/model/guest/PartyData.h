#pragma once

#include "model/guest/PartyEventData.h"
#include "model/guest/RoomSlot.h"

/// All that the player has of parties: his party room, and how far he came in each event.
class PartyData : public Object {
 public:
  using Guests = std::vector<Ref<Guest>>;

  Ref<RoomSlot> slot = make<RoomSlot>();  // an empty one when the server has none
  QDateTime lastFreeParty;
  std::map<int, Ref<PartyEventData>> events;
  std::map<int, int> guestCounter;  // visits, in all events
  FIELDS(slot, lastFreeParty, events, guestCounter)

  bool readJson(const QJsonValue& json);

  /// Once a day.
  bool isAvailableFreeParty() const;

  /// That of an event in which he took no part comes into being by being asked for, and stays.
  Ref<PartyEventData> getPartyEventDataById(int partyEventId);
  /// Of the event that is on at that date; null without one.
  Ref<PartyEventData> getPartyEventData(const QDateTime& date = {});
  /// Of the party in his room, or else the same.
  Ref<PartyEventData> currentEventData();

  /// In `currentEventData`, or else in the event that he looks at; null without either.
  Ref<Guest> getGuestById(int guestId);
  Ref<Guest> getGuest(const GuestInfo& guestInfo) { return getGuestById(guestInfo.id); }
  Guests getAllEnableGuests();  // of `currentEventData`
  Guests getFavoriteGuest() const { return {}; }

  int getGuestVisitCount(int guestId) const;
  void incrementGuestVisitCount(int guestId) { ++guestCounter[guestId]; }

  /// The room, for the developers' log.
  void dump() const;
};

/// What the server answers to something done at a party. Any of it may be missing.
class PartyResult : public Object {
 public:
  Ref<RoomSlot> roomSlot;
  Ref<ChangeValues> changeValues;
  std::vector<Ref<Guest>> guests;  // those whom it has changed
  FIELDS(roomSlot, changeValues, guests)
};
