/*
 * Decides whether the campaigns and contests are on for the player at a given moment. Campaign and
 * RoomContest leave out the end itself, while login and comeback campaigns include it and may lack
 * either bound. For the latter two, readJson must run first, as it turns the server's zeros into
 * missing dates.
 */
#include "model/campaign/Campaign.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "model/reward/LoginStamp.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

constexpr int CampaignLevel = 10;

/// The server writes 0 for a bound that isn't there.
void openBound(QDateTime& date) {
  // Left as it is, a zero end would lie in 1970 and the campaign would count as long over.
  if (date.isValid() && date.toMSecsSinceEpoch() == 0) date = QDateTime();
}

/// Whether the date lies between them, the last moment included. Without a date that side is open.
bool isWithin(const QDateTime& start, const QDateTime& end, const QDateTime& date) {
  return !(start.isValid() && date < start) && !(end.isValid() && date > end);
}

}  // namespace

bool Campaign::isDuring(const QDateTime& date) const {
  return UserData::viewer()->level >= CampaignLevel && startDate <= date && date < endDate;
}

const Ref<Campaign>& Campaign::getDefault() {
  // One object for all callers, made at the first call. Its factors keep their default of 100
  // percent, so it changes nothing.
  static const Ref<Campaign> none = make<Campaign>();
  return none;
}

Ref<ItemInfo> LoginBonusItem::itemInfo() const {
  return noItem() ? nullptr : Master::getItemInfoById(itemInfoId);
}

bool LoginCampaign::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  openBound(startDate);
  openBound(endDate);
  return true;
}

bool LoginCampaign::isDuring(const QDateTime& date, bool ignoreNeedLevelLower) const {
  const Ref<UserData>& player = UserData::viewer();
  if (player->level < needLevel) return false;
  // With needLevel 5 and needLevelLower 20, levels 5 to 20 pass, both included.
  if (!ignoreNeedLevelLower && needLevelLower != 0 && player->level > needLevelLower) return false;
  if (!isWithin(startDate, endDate, date)) return false;
  if (needPlayDays == 0) return true;
  // With 7 days, an account made on the 1st at noon passes up to the 8th at noon. The LL keeps the
  // product in 64 bits, since 25 days in milliseconds no longer fit an int. An account without a
  // creation date fails.
  return player->created.isValid() && player->created.addMSecs(needPlayDays * 86'400'000LL) >= date;
}

bool LoginCampaign::isLastDay(const QDateTime& date) const {
  return DateUtil::isSameDay(date, endDate);
}

bool ComebackCampaign::readJson(const QJsonValue& json) {
  if (!Json::readFields(json, *this)) return false;
  openBound(startDate);
  openBound(endDate);
  openBound(lastAccessDate);
  return true;
}

bool ComebackCampaign::isDuring(const QDateTime& date) const {
  // The dates alone decide here; needLevel and lastAccessDate have no say.
  return isWithin(startDate, endDate, date);
}

bool RoomContest::isDuring(const QDateTime& date) const {
  return UserData::viewer()->level >= NeedLevel && startDate <= date && date < endDate;
}

bool LoginStamp::firstLogin() const {
  // True as long as the stamp's date isn't today by the game's clock.
  return !DateUtil::isSameDay(date, GameClock::now());
}
