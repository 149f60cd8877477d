#pragma once

#include "model/Duration.h"
#include "model/Item.h"

/// A time in which strokes and jobs bring more. The factors are percents.
class Campaign : public Object {
 public:
  QString name;
  QDateTime startDate, endDate;
  int strokeBonusTolmi = 100, strokeFriendPoint = 100;
  int workFatigue = 100, workSalary = 100, workMile = 100;
  FIELDS(name, startDate, endDate, strokeBonusTolmi, strokeFriendPoint, workFatigue, workSalary,
         workMile)

  /// Campaigns are for players from level 10 on.
  bool isDuring(const QDateTime& date) const;
  /// Stands for no campaign at all.
  static const Ref<Campaign>& getDefault();
};

/// A box on the sheet of a login campaign.
struct LoginBonusItem {
  static constexpr int NO_ITEM_INFO_ID = -1;

  int day = 0;  // from 0
  int itemInfoId = 0;
  int num = 0;
  std::vector<QString> serif, tomorrowSerif;  // what the host says that day of it, and of the next
  int x = 0, y = 0, width = 0, height = 0;    // on the sheet
  FIELDS(day, itemInfoId, num, serif, tomorrowSerif, x, y, width, height)

  bool noItem() const { return itemInfoId == NO_ITEM_INFO_ID; }
  Ref<ItemInfo> itemInfo() const;
  Ref<Item> toItem() const { return Item::create(itemInfoId, num); }
};

/// Presents for coming back day after day.
class LoginCampaign : public Object {
 public:
  int id = 0;
  QString name;
  QDateTime startDate, endDate;           // without one, that side is open
  int needLevel = 0, needLevelLower = 0;  // from and up to which level; the latter 0 for any
  int needPlayDays = 0;                   // only for accounts at most that old; 0 for any
  int needCampaignId = 0;                 // it follows up on another one
  std::vector<QString> startSerif;
  QString eventFile, bgFile, charaFile, stampFile, stampBgFile;
  std::vector<LoginBonusItem> dailyBonus;  // the next one is that at the number of stamps so far
  FIELDS(id, name, startDate, endDate, needLevel, needLevelLower, needPlayDays, needCampaignId,
         startSerif, eventFile, bgFile, charaFile, stampFile, stampBgFile, dailyBonus)

  bool readJson(const QJsonValue& json);

  bool isDuring(const QDateTime& date, bool ignoreNeedLevelLower = false) const;
  bool isLastDay(const QDateTime& date) const;
};

/// Strokes bring miles more often.
class StrokeMileCampaign : public Object {
 public:
  Duration period;
  int strokeMileRate = 0, strokeMileDailyLimit = 0;
  FIELDS(period, strokeMileRate, strokeMileDailyLimit)
};

/// The offer wall pays more K-money.
class SkyflagCampaign : public Object {
 public:
  Duration period;
  int ratio = 0;  // percent
  FIELDS(period, ratio)
};

/// Videos pay more K-money.
class VideoRewardCampaign : public Object {
 public:
  Duration period;
  int interval = 0, maxAmount = 0;
  int kmoney = 0;  // for each video
  FIELDS(period, interval, maxAmount, kmoney)
};

struct ComebackBonus {
  int goal = 0;
  Ref<Item> bonus;
  FIELDS(goal, bonus)
};

/// Presents for players who had been away.
class ComebackCampaign : public Object {
 public:
  int id = 0;
  QString name;
  QDateTime startDate, endDate;  // without one, that side is open
  QDateTime lastAccessDate;
  int needLevel = 0;
  std::vector<ComebackBonus> bonuses;
  FIELDS(id, name, startDate, endDate, lastAccessDate, needLevel, bonuses)

  bool readJson(const QJsonValue& json);

  bool isDuring(const QDateTime& date) const;
};

/// A contest of photos of rooms.
class RoomContest : public Object {
 public:
  int id = 0;
  QString name, theme, logoName;
  Ref<Item> likeBonus;  // for looking at others' photos, once a day
  QDateTime startDate, endDate;
  FIELDS(id, name, theme, logoName, likeBonus, startDate, endDate)

  static constexpr int NeedLevel = 10;
  /// And for him.
  bool isDuring(const QDateTime& date) const;
};

struct CollabOtherReward {
  int id = 0;  // its bit in the state of the collaboration
  QString reward;
  Value num;
  QString image;
  Value description;
  FIELDS(id, reward, num, image, description)
};

struct CollabSelfReward {
  int id = 0;
  Ref<Item> reward;
  Value description;
  FIELDS(id, reward, description)
};

/// Something that goes on together with another game: rewards there and here.
class CollabInfo : public Object {
 public:
  int id = 0;
  QString name, gameId, gameName;
  Duration period;
  QString bannerUrl, otherExplainUrl, selfExplainUrl;
  std::vector<CollabOtherReward> otherRewards;
  std::vector<CollabSelfReward> selfRewards;
  QDateTime rewardSchedule;
  bool rewarded = false;
  QString appStoreUrl, playStoreUrl;
  FIELDS(id, name, gameId, gameName, period, bannerUrl, otherExplainUrl, selfExplainUrl,
         otherRewards, selfRewards, rewardSchedule, rewarded, appStoreUrl, playStoreUrl)
};
