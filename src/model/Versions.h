#pragma once

#include "platform/base/Record.h"

/// How the town looks and sounds in a season. Names that begin with "app:/" are packaged files.
class UIInfo : public Object {
 public:
  QDateTime startDate, endDate;
  QString shopBg, shopBgm, mapBg;  // empty for the usual ones
  QString infoBanner, infoUrl;     // a banner in the town, and what it opens
  FIELDS(startDate, endDate, shopBg, shopBgm, mapBg, infoBanner, infoUrl)

  bool isDuring(const QDateTime& date) const { return startDate <= date && date < endDate; }
  bool hasInfoBanner() const { return !infoBanner.isEmpty() && !infoUrl.isEmpty(); }
};

/// The present version of each master table, and settings that hold for everybody.
class Versions : public Object {
 public:
  unsigned appVersion = 0;  // older games must be updated
  unsigned itemInfoVersion = 0, miniMasterVersion = 0, workInfoVersion = 0, travelInfoVersion = 0;
  unsigned certInfoVersion = 0, noticeInfoVersion = 0, campaignVersion = 0, partyVersion = 0;
  unsigned maxShopRank = 0, maxLevel = 0, maxMaterialNum = 0, maxAtelierLevel = 0;
  unsigned maxTravelLevel = 0;
  int dailyKmoneyTravelLimit = 0;
  std::vector<int> atelierNeedExp, travelNeedExp;  // what fills the gauge at each level
  std::vector<Ref<UIInfo>> uiInfoList;
  int appOpenAdInterval = 0;  // hours
  int appOpenAdDailyLimit = 0;
  int kiyakuVersion = 0;  // of the terms of service
  int hideBannerExpandHours = 0;
  int baseMaxFriendPoint = 0, baseMaxMile = 0, baseMaxRoomLayout = 0;  // king bonuses add to them
  int kmoneyTravelCost = 0, expandGiftBagSizeCost = 0;
  int makeItemCompleteImmediatelyHoursBy10k = 0;
  bool doesCallsOnce = false;  // the server knows a call again (`JsonRpcRequest::key`)
  FIELDS(appVersion, itemInfoVersion, miniMasterVersion, workInfoVersion, travelInfoVersion,
         certInfoVersion, noticeInfoVersion, campaignVersion, partyVersion, maxShopRank, maxLevel,
         maxMaterialNum, maxAtelierLevel, maxTravelLevel, dailyKmoneyTravelLimit, atelierNeedExp,
         travelNeedExp, uiInfoList, appOpenAdInterval, appOpenAdDailyLimit, kiyakuVersion,
         hideBannerExpandHours, baseMaxFriendPoint, baseMaxMile, baseMaxRoomLayout,
         kmoneyTravelCost, expandGiftBagSizeCost, makeItemCompleteImmediatelyHoursBy10k,
         doesCallsOnce, expandMaxMaterialNumCost_)

  /// For 5 more materials in the player's bag; small bags grow at a price of their own.
  int expandMaxMaterialNumCost() const;
  /// Null when no season is on.
  Ref<UIInfo> currentUIInfo() const;

 private:
  int expandMaxMaterialNumCost_ = 0;
};
