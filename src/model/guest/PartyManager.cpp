/*
 * Loads the tables of events, guests and friendship levels and finds their rows, by position
 * except for the search by picture name.
 */
#include "model/guest/PartyManager.h"

#include "model/Lookups.h"
#include "model/WireList.h"

bool PartyManager::readJson(const QJsonValue& json) {
  // The fields are read first, because the checks need the filled lists; the first failure stops
  // the rest.
  return Json::readFields(json, *this) && keptPlaces(json["partyEvents"], partyEvents) &&
         keptPlaces(json["guestInfoList"], guestInfoList) &&
         keptPlaces(json["guestLevels"], guestLevels);
}

Ref<PartyEventInfo> PartyManager::getEventInfoById(int id) const {
  return atPosition(partyEvents, id);
}

Ref<GuestInfo> PartyManager::getGuestInfoById(int id) const {
  return atPosition(guestInfoList, id);
}

Ref<GuestInfo> PartyManager::getGuestInfoBySwfName(const QString& name) const {
  for (const auto& guest : guestInfoList) {
    // The first match wins, so an empty name finds the first guest without a picture.
    if (guest->charaSwf == name) return guest;
  }
  return nullptr;
}

Ref<GuestLevelInfo> PartyManager::getGuestLevelInfo(int level) const {
  // Levels start at 1, positions at 0.
  return atPosition(guestLevels, level - 1LL);
}
