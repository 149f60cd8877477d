#pragma once

#include "model/WireList.h"

class ItemInfo;

/// From some king points on, an item is made in less time. On the wire: [item, minutes].
class ReduceMakeTime : public Object {
 public:
  int itemInfoId = 0;
  int needMin = 0;
  LIST_FIELDS(itemInfoId, needMin)

  Ref<ItemInfo> itemInfo() const;
};

/// What the player has from so many king points on, until the next tier.
class KingBonus : public Object {
 public:
  int point = 0;
  int overWallPlaceNum = 0, smallObjPlaceNum = 0, ceilingPlaceNum = 0;
  int strokeMileRate = 0, strokeMileDailyLimit = 0;
  bool placeTableAsObj = false, placeObjAsTable = false;
  int maxMile = 0, maxFriendPoint = 0;
  int friendStrokeMileRate = 0;
  int maxRoomLayout = 0;
  Ref<ReduceMakeTime> makeTime;
  FIELDS(point, overWallPlaceNum, smallObjPlaceNum, ceilingPlaceNum, strokeMileRate,
         strokeMileDailyLimit, placeTableAsObj, placeObjAsTable, maxMile, maxFriendPoint,
         friendStrokeMileRate, maxRoomLayout, makeTime)

  /// The pages of the windows that tell the player what his tier gives him.
  std::vector<QString> explains() const;

  // One gain in a sentence that the caller ends.
  QString getExplainSmallObj(const QString& suffix = {}) const;
  QString getExplainOverwall(const QString& suffix = {}) const;
  QString getExplainCeiling(const QString& suffix = {}) const;
  QString getExplainStrokeMileRate(const QString& suffix = {}) const;
  QString getExplainStrokeMileDailyLimit(const QString& suffix = {}) const;
};
