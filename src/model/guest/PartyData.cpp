/*
 * Keeps the player's progress by event and chooses which event a question is about. A party with
 * guests in the room decides first, then the event that is on; guest lookups alone fall back to
 * the viewed event. Lookups by id create what is absent, so asking can add entries to `events`.
 */
#include "model/guest/PartyData.h"

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "zel/core/Console.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

bool PartyData::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  // The data may leave the slot null, but `dump` uses it unchecked.
  if (!slot) slot = make<RoomSlot>();
  return true;
}

bool PartyData::isAvailableFreeParty() const {
  return !DateUtil::isSameDay(lastFreeParty, GameClock::now());
}

Ref<PartyEventData> PartyData::getPartyEventDataById(int partyEventId) {
  // This must be a reference: the index inserts a null entry, and the assignment below has to fill
  // that very entry.
  Ref<PartyEventData>& event = events[partyEventId];
  if (!event) {
    event = make<PartyEventData>();
    event->eventId = partyEventId;
  }
  return event;
}

Ref<PartyEventData> PartyData::getPartyEventData(const QDateTime& date) {
  Ref<PartyEventInfo> event = Master::partyManager()->getCurrentEventInfo(date);
  return event ? getPartyEventDataById(event->id) : nullptr;
}

Ref<PartyEventData> PartyData::currentEventData() {
  // The guests decide, not `guestLeaveDate`: a party whose guests have left but still wait to be
  // completed keeps its event current.
  bool hasParty = slot && !slot->partyGuests.empty();
  return hasParty ? getPartyEventDataById(slot->partyEventId) : getPartyEventData();
}

Ref<Guest> PartyData::getGuestById(int guestId) {
  // The viewed event is tried only when there is no current one, not when the guest is new to the
  // current one, as the lookup then creates him.
  if (Ref<PartyEventData> current = currentEventData()) return current->getGuestById(guestId);
  Ref<PartyEventInfo> viewed = PartyEventInfoLocator::targetEventInfo();
  return viewed ? getPartyEventDataById(viewed->id)->getGuestById(guestId) : nullptr;
}

PartyData::Guests PartyData::getAllEnableGuests() {
  Ref<PartyEventData> current = currentEventData();
  return current ? current->getAllEnableGuests() : Guests();
}

int PartyData::getGuestVisitCount(int guestId) const {
  return countOf(guestCounter, guestId);
}

void PartyData::dump() const {
  Console::dump(ValueMap{{"isAvailableFreeParty", isAvailableFreeParty()},
                         {"equipments", Value::fromJson(Json::write(slot->equipments))},
                         {"decoLayout", Value::fromJson(Json::write(slot->decoLayout))},
                         {"partyNameId", slot->partyNameId},
                         {"isGuestStaying", slot->isGuestStaying(GameClock::now())}});
}
