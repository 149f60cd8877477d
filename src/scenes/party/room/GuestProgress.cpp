/*
 * Works out a guest's level and meter before or after a party from his record and the changes
 * noted in it.
 */
#include "scenes/party/room/GuestProgress.h"

#include "helper/party/PartyHelper.h"
#include "model/Lookups.h"

namespace {

GuestProgress progressAt(const Guest& guest, int ChangeValue::* moment) {
  GuestChangeValues change = GuestProgress::changeOf(guest);
  // A guest who rose from level 3 to 4 gives 3 before and 4 after; without a change both moments
  // show the record's own level.
  int level = change.level.isChanged() ? change.level.*moment : guest.level;
  Ref<PartyEventGuestInfo> part = guest.eventGuestInfo();
  if (part && level >= part->maxLevel) return {level, 100, 100, /*isMax=*/true};
  return {level, change.exp.isChanged() ? change.exp.*moment : guest.exp, guest.getNeedExp(level)};
}

}  // namespace

GuestProgress GuestProgress::before(const Guest& guest) {
  return progressAt(guest, &ChangeValue::prev);
}

GuestProgress GuestProgress::after(const Guest& guest) {
  return progressAt(guest, &ChangeValue::current);
}

bool GuestProgress::isNewcomer(int guestId) {
  Ref<PartyEventData> event = PartyHelper::currentEventData();
  // With no current event every guest counts as new.
  return !event || countOf(event->guestVisitCount, guestId) == 0;
}
