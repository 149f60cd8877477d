#include "model/guest/GuestScriptInfo.h"

#include "zel/core/Console.h"

namespace {

std::function<int(int)>& levelOf() {
  static std::function<int(int)> level = [](int) { return 0; };
  return level;
}

}  // namespace

bool AbstractGuestItemCandidate::testCondition(const Guest& guest) const {
  if (eventId >= 0 && eventId != guest.eventId) return false;
  if (levelMoreThan != ANY && guest.level < levelMoreThan) return false;
  if (levelLessThan != ANY && guest.level > levelLessThan) return false;
  bool needsOther = otherGuestId != ANY && otherGuestLevel != ANY;
  if (needsOther && levelOf()(otherGuestId) < otherGuestLevel) return false;
  return clothesId == ANY || clothesId == guest.clothesId;
}

void AbstractGuestItemCandidate::setGuestLevel(std::function<int(int)> level) {
  levelOf() = std::move(level);
}

std::optional<GuestScriptInfo> GuestScriptInfo::read(const Value& positions) {
  if (!positions[0].isNumber() || !positions[1].isNumber()) return std::nullopt;
  auto bytes = file().read(positions[0].toInt(), positions[1].toInt());
  auto info = bytes ? Json::parse<GuestScriptInfo>(*bytes) : bytes.error();
  if (info) return *info;
  Console::log("guest scripts: " + info.error().toString());
  return std::nullopt;
}
