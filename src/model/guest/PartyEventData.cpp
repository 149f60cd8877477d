/*
 * Holds progress within one event: experience still needed, party counts and the guests' standing.
 * Level needs come from the master table by `eventId`.
 */
#include "model/guest/PartyEventData.h"

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"

Ref<PartyEventInfo> PartyEventData::info() const {
  return Master::partyManager()->getEventInfoById(eventId);
}

int PartyEventData::getNeedExp(int level) const {
  Ref<PartyEventInfo> event = info();
  // With five levels, level 4 asks for the `needExp` of level 5, and level 5 itself gives 0.
  if (!event || level >= event->getMaxLevel()) return 0;
  Ref<PartyEventLevelInfo> next = event->getLevelInfo(level + 1);
  return next ? next->needExp : 0;
}

int PartyEventData::getPartyNameCount(int id) const {
  return countOf(partyNameCounter, id);
}

int PartyEventData::totalPartyCount() const {
  int total = 0;
  for (const auto& [id, count] : partyNameCounter) total += count;
  return total;
}

Ref<Guest> PartyEventData::getGuestById(int guestId) {
  // The reference makes the new guest stay in the map, so later calls return the same object.
  Ref<Guest>& guest = guests[guestId];
  if (!guest) {
    guest = make<Guest>();
    guest->id = guestId;
    guest->eventId = eventId;
    guest->clean = guest->hungry = 30;
    guest->changeValues.emplace();
  }
  return guest;
}

std::vector<Ref<Guest>> PartyEventData::getAllEnableGuests() const {
  std::vector<Ref<Guest>> all;
  // This includes guests whom a mere lookup by id has created.
  for (const auto& [id, guest] : guests) all.push_back(guest);
  return all;
}
