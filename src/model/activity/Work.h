#pragma once

#include "model/Duration.h"

class ItemInfo;
class ItemInfoMaterial;
class UserData;

/// A part-time job of the master table: pay, effort, ranks, and when it is on.
class WorkInfo : public Object {
 public:
  static constexpr int ID_NO_WORK = 0;
  static constexpr int NO_DAILY_LIMIT = 0;

  int id = 0;
  QString name, englishName;  // the English one names its icon and animation
  QString explain;
  int salary = 0;     // at rank 1
  double upRate = 0;  // what each further rank adds to it
  int coopFriendPoint = 0, coopMile = 0, bonusMile = 0;
  int workMin = 0;
  int subHungry = 0, subClean = 0, addFatigue = 0, subFatigue = 0;
  int needLevel = 0;
  int maxRank = 0, maxCount = 0, rankUpType = 0, totalBonusWeight = 0;
  std::vector<int> rankUpNeedCounts;
  Durations durations;
  int valign = 0;  // the animation on tall screens: 0 top, 1 middle, 2 bottom
  int materialCount = 0;
  std::vector<int> materials;
  QString bgm;  // load it by `musicPath`
  int dailyLimit = 0;
  FIELDS(id, name, englishName, explain, salary, upRate, coopFriendPoint, coopMile, bonusMile,
         workMin, subHungry, subClean, addFatigue, subFatigue, needLevel, maxRank, maxCount,
         rankUpType, totalBonusWeight, rankUpNeedCounts, durations, valign, materialCount,
         materials, bgm, dailyLimit)

  int calcSalary(int rank) const;
  // As the present campaign has it.
  int getAddFatigue() const;
  int getMile() const;
  int getCoopMile() const;

  bool isDuring(const QDateTime& date) const { return durations.isDuring(date); }
  bool isAvailable(const UserData& userData, const QDateTime& date) const;
  /// It begins within a day, whether or not the player has unlocked it.
  bool isSoonAvailable(const UserData& userData, const QDateTime& date) const;
  bool isLimited() const { return durations.isLimited(); }
  QDateTime getStartDate() const { return durations.getStartDate(); }
  QDateTime getEndDate() const { return durations.getEndDate(); }

  bool isDailyLimited() const { return dailyLimit > NO_DAILY_LIMIT; }
  int dailyCounter() const;  // how often the player has done it today

  std::vector<Ref<ItemInfoMaterial>> getMaterialItems() const;

  bool isKobitoWork() const { return englishName.contains("kobito"); }
  bool isTatsujinWork() const { return id >= 26 && id <= 33; }
  /// The page that explains this kind of job, below the address of the game's web pages; none for
  /// ordinary jobs.
  QString infoPage() const;
  QString infoButtonLabel() const;
};

class WorkInfoManager : public Object {
 public:
  int version = 0;
  std::map<int, Ref<WorkInfo>> workInfoMap;
  FIELDS(version, workInfoMap)

  bool readJson(const QJsonValue& json);

  Ref<WorkInfo> getById(int id) const;
  std::vector<Ref<WorkInfo>> findAvailableWorkInfo(const UserData& userData,
                                                   const QDateTime& date) const;
  std::vector<Ref<WorkInfo>> findAvailableOrSoonWorkInfo(const UserData& userData,
                                                         const QDateTime& date) const;
  std::vector<Ref<WorkInfo>> findWorkByItemInfoMaterial(const ItemInfo& material) const;
};

/// How far the player has come in one job.
class WorkRank : public Object {
 public:
  int workInfoId = 0;
  QDateTime lastWorkDate;
  bool available = false;
  int count = 0;
  int dailyCount = 0;
  FIELDS(workInfoId, lastWorkDate, available, count, dailyCount)

  Ref<WorkInfo> workInfo() const;
  int getRank() const;
  /// For each rank. None for a job that the tables don't know, which so stays at the first.
  std::vector<int> neededCounts() const;
  int nextRankNeedCount() const;  // how often until then; 0 at the highest
};

/// The job that the creature is at.
struct Work {
  int workInfoId = WorkInfo::ID_NO_WORK;
  QDateTime endDate;
  bool coop = false, petitCoop = false;  // together with two friends, or with one
  QString friend1, friend2;
  int rewardTolmiBase = 0, rewardTolmiRate = 0;  // what a video adds to the pay, and its percent
  FIELDS(workInfoId, endDate, coop, petitCoop, friend1, friend2, rewardTolmiBase, rewardTolmiRate)

  Ref<WorkInfo> workInfo() const;
  /// Little workers do it, and the creature sleeps in its room.
  bool isKobitoWork() const;
  bool isEnd() const;
  bool rewardTolmiAvailable() const { return rewardTolmiBase > 0; }
  int rewardTolmi() const;
};

/// What a job may bring besides its pay, and how likely. On the wire: [item, weight].
struct WorkBonusWeight {
  static constexpr int ID_NO_BONUS_ITEM_INFO_ID = -1;

  int itemInfoId = 0;
  int weight = 0;
  LIST_FIELDS(itemInfoId, weight)

  Ref<ItemInfo> itemInfo() const;
  bool isNoBonus() const { return itemInfoId == ID_NO_BONUS_ITEM_INFO_ID; }
  QString toString() const;
};
