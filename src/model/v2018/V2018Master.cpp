/*
 * Reads the event's tables and looks up levels and guests. Reading fails as soon as the fields do,
 * before sorting or name checks.
 */
#include "model/v2018/V2018Master.h"

#include "model/ContentPath.h"
#include "model/Lookups.h"
#include "model/activity/Travel.h"

bool V2018LevelInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  std::sort(giftRate.begin(), giftRate.end(), TravelInfo::compareWeightDesc);
  return true;
}

bool V2018GuestInfo::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  dropUnlessPlain(charaSwf);
  dropUnlessPlain(iconSwf);
  return true;
}

Ref<V2018LevelInfo> V2018Master::getLevelInfo(int level) const {
  // Level 1 stands at position 0; the long constant keeps the subtraction from overflowing for any
  // int.
  return atPosition(levels, level - 1LL);
}

Ref<V2018GuestInfo> V2018Master::getGuestInfoById(int id) const {
  for (const auto& guest : guests) {
    if (guest->id == id) return guest;
  }
  return nullptr;
}
