/*
 * Answers whether the shop is unlocked, when its day ends and whether the free draw is offered,
 * from the player's record and the game's clock.
 */
#include "scenes/sozai_shop/SozaiShopUtil.h"

#include "helper/ad/AdConfig.h"
#include "model/player/UserData.h"
#include "service/Services.h"
#include "service/shop/BottaShopService.h"
#include "zel/time/GameClock.h"

bool SozaiShopUtil::unlockSozaiShop() {
  return UserData::viewer() && UserData::viewer()->level >= UNLOCK_LEVEL;
}

QDateTime SozaiShopUtil::getNextShopRefreshDate() {
  constexpr qint64 Hour = 60 * 60 * 1000, Day = 24 * Hour;
  QDateTime now = GameClock::now();
  // Shifts UTC to Japanese time and back by the hour the day begins. If that were 4, 20:00 UTC
  // would give (20 + 5) % 24 = 1 hour since the refresh, so 23 remain. Exactly at a refresh the
  // result is a full day ahead.
  qint64 sinceRefresh = (now.toMSecsSinceEpoch() + (9 - BottaItems::DAY_BEGINS) * Hour) % Day;
  return now.addMSecs(Day - sinceRefresh);
}

bool SozaiShopUtil::enableWatchVideo() {
  return $botta().enableAdVideo() &&
         (AdConfig::enableSozaiShopAdVideo || UserData::viewer()->numOfDaysSinceAvailability() < 7);
}
