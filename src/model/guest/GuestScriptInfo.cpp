#include "model/guest/GuestScriptInfo.h"

#include "service/PartyService.h"
#include "service/Services.h"
#include "zel/core/Console.h"

bool AbstractGuestItemCandidate::testCondition(const Guest& guest) const {
  if (eventId >= 0 && eventId != guest.eventId) return false;
  if (levelMoreThan != ANY && guest.level < levelMoreThan) return false;
  if (levelLessThan != ANY && guest.level > levelLessThan) return false;
  bool needsOther = otherGuestId != ANY && otherGuestLevel != ANY;
  if (needsOther && $party().getGuestById(otherGuestId)->level < otherGuestLevel) return false;
  return clothesId == ANY || clothesId == guest.clothesId;
}

std::optional<GuestScriptInfo> GuestScriptInfo::read(const Value& positions) {
  if (!positions[0].isNumber() || !positions[1].isNumber()) return std::nullopt;
  auto bytes = file().read(positions[0].toInt(), positions[1].toInt());
  auto info = bytes ? Json::parse<GuestScriptInfo>(*bytes) : bytes.error();
  if (info) return *info;
  Console::log("guest scripts: " + info.error().toString());
  return std::nullopt;
}
