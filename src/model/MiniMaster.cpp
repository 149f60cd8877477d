/*
 * Reads the small master table from JSON and looks up its entries by name or date. The
 * personalities are keyed by name before the fields are read, because getByName searches a map.
 */
#include "model/MiniMaster.h"

#include "platform/time/Clock.h"
#include "zel/util/DateUtil.h"

bool MiniMaster::readJson(const QJsonValue& json) {
  if (!json.isObject()) return false;
  QJsonObject table = json.toObject();
  table["personalities"] = keyedBy("name", table["personalities"]);
  return Json::readFields(table, *this);
}

Ref<PersonalityInfo> MiniMaster::getByName(const QString& name) const {
  auto found = personalities.find(name);
  return found == personalities.end() ? nullptr : found->second;
}

Ref<BottaItems> MiniMaster::getBottaItems(const QDateTime& date, int addDays) const {
  QDateTime moment = DateUtil::addDay(date.isValid() ? date : Clock::date(), addDays);
  int day = DateUtil::dayOfWeekInJapan(moment, BottaItems::DAY_BEGINS);
  Ref<BottaItems> newest;
  // Weekday and start are both judged at the shifted moment. Of two sets for that weekday, begun
  // on 1 May and 1 June, 10 June gets the later and 20 May the earlier.
  for (const Ref<BottaItems>& set : bottaItems) {
    if (set->dayOfWeek != day || set->startAt > moment) continue;
    if (!newest || set->startAt > newest->startAt) newest = set;
  }
  return newest;
}
