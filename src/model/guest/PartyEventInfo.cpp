/*
 * Reads the event tables and answers from them: which guests, levels and names an event has, which
 * parameters count, and at which theme totals a guest comes. Levels and names are found by their
 * place in the list, not by searching.
 */
#include "model/guest/PartyEventInfo.h"

#include "model/ContentPath.h"
#include "model/Lookups.h"
#include "model/WireList.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "zel/util/DateUtil.h"

QString Range::toString() const {
  return QString::number(start) + (end == OPEN ? QString("以上") : "〜" + QString::number(end));
}

std::optional<Range> PartyEventGuestInfo::visitParameterRange() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return {};
  std::optional<Range> range;
  // The two lists come from different tables and may differ in length; only bands that both have
  // are looked at.
  size_t bands = std::min(themeParamWeights.size(), event->themeParamRange.size());
  for (size_t band = 0; band < bands; ++band) {
    int bound = event->themeParamRange[band];
    if (!range && themeParamWeights[band] > 0) range = Range{bound};
    // The first band with weight opens the range and the next one without closes it. Bounds 0, 50,
    // 120 with weights 0, 3, 0 give 50 to 120; weights 0, 0, 2 give 120 with an open end. Bands
    // after the first gap are not reported.
    if (range && themeParamWeights[band] == 0) return Range{range->start, bound};
  }
  return range;
}

bool PartyEventNameInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  dropUnlessPlain(script);
  dropUnlessPlain(frame);
  return true;
}

bool PartyEventInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  dropUnlessPlain(filename);
  // Both lists are looked up by position, so a failed check of their places fails the whole read.
  return keptPlaces(json["levels"], levels) && keptPlaces(json["names"], names);
}

bool PartyEventInfo::isDuring(const QDateTime& date) const {
  return date.isValid() && DateUtil::isDuring(startDate, endDate, date);
}

std::vector<QString> PartyEventInfo::validParameters() const {
  std::vector<QString> keys{param};
  for (const auto& guest : guests) {
    Ref<GuestInfo> info = GuestInfo::getGuestById(guest->guestId);
    // Each parameter is listed once: theme a with guests liking b, a, b gives a, b.
    if (info && std::ranges::count(keys, info->paramKey) == 0) keys.push_back(info->paramKey);
  }
  return keys;
}

Ref<PartyEventGuestInfo> PartyEventInfo::getPartyEventGuestInfo(int guestId) const {
  for (const auto& guest : guests) {
    if (guest->guestId == guestId) return guest;
  }
  return nullptr;
}

Ref<PartyEventLevelInfo> PartyEventInfo::getLevelInfo(int level) const {
  return atPosition(levels, level - 1LL);
}

Ref<PartyEventNameInfo> PartyEventInfo::getPartyNameInfo(int partyNameId) const {
  return atPosition(names, partyNameId);
}
