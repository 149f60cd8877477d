/*
 * Decides whether a home banner shows, by its dates, the player's level, two flags and the count
 * that ClientStatus keeps for it.
 */
#include "model/campaign/NoticeInfo.h"

#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"

bool MyRoomBanner::isNeedShow(const QDateTime& date) const {
  const Ref<UserData>& player = UserData::viewer();
  return startDate <= date && date < endDate && needLv <= player->level &&
         player->flags.get(needFlag) && !player->flags.get(notNeededFlag) &&
         ClientStatus::instance().getMyRoomBannerCount(id) <= showLimit;
}
