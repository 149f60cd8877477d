/*
 * Decides whether a talk or line fits a guest, and reads one guest's candidates from the shared
 * script file.
 */
#include "model/guest/GuestScriptInfo.h"

#include "service/PartyService.h"
#include "service/Services.h"
#include "zel/core/Console.h"

bool AbstractGuestItemCandidate::testCondition(const Guest& guest) const {
  // Any negative event fits all, while the other fields are open only at exactly -1.
  if (eventId >= 0 && eventId != guest.eventId) return false;
  if (levelMoreThan != ANY && guest.level < levelMoreThan) return false;
  if (levelLessThan != ANY && guest.level > levelLessThan) return false;
  if (otherGuestId != ANY && otherGuestLevel != ANY) {
    Ref<Guest> other = $party().getGuestById(otherGuestId);
    // An unknown other guest counts as level 0.
    if ((other ? other->level : 0) < otherGuestLevel) return false;
  }
  return clothesId == ANY || clothesId == guest.clothesId;
}

std::optional<GuestScriptInfo> GuestScriptInfo::read(const std::vector<int>& positions) {
  // The pair is an offset and a length; without both there is nothing to read.
  if (positions.size() < 2 || positions[0] < 0 || positions[1] < 0) return std::nullopt;
  auto bytes = file().read(positions[0], positions[1]);
  auto info = bytes ? Json::parse<GuestScriptInfo>(*bytes) : bytes.error();
  if (info) return *info;
  Console::log("guest scripts: " + info.error().toString());
  return std::nullopt;
}
