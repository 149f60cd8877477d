#pragma once

#include "model/Item.h"
#include "model/ItemAndWeight.h"

/// One level of the valentine event.
class V2018LevelInfo : public Object {
 public:
  int needExp = 0;
  Ref<Item> bonus;                      // for reaching it; may be missing
  std::vector<ItemAndWeight> giftRate;  // the party's souvenirs, likely ones first
  FIELDS(needExp, bonus, giftRate)

  bool readJson(const QJsonValue& json);
};

/// How likely a guest is to come while the room's valentine points are from `start` to below `end`.
struct V2018GuestVisitWeight {
  int start = 0, end = 0, weight = 0;
  LIST_FIELDS(start, end, weight)
};

/// Somebody who may come to a valentine party.
class V2018GuestInfo : public Object {
 public:
  int id = 0;
  QString name, explain;
  QString charaSwf, iconSwf;  // plain names, or empty
  int addExp = 0;
  std::vector<V2018GuestVisitWeight> visitWeights;
  // What else he likes in a room, if anything: `paramValue` of it add `paramWeight`.
  QString paramKey;
  int paramValue = 0, paramWeight = 0;
  FIELDS(id, name, explain, charaSwf, iconSwf, addExp, visitWeights, paramKey, paramValue,
         paramWeight)

  bool readJson(const QJsonValue& json);
};

/// Things that do more for a room when it holds all of them.
class V2018ItemCombinationInfo : public Object {
 public:
  QString name, icon;
  std::vector<Ref<Item>> items;
  QString addParamKey;
  int addParamValue = 0;
  FIELDS(name, icon, items, addParamKey, addParamValue)
};

/// The tables of the valentine event.
class V2018Master : public Object {
 public:
  std::vector<Ref<V2018LevelInfo>> levels;  // from level 1 on
  std::vector<Ref<V2018GuestInfo>> guests;
  std::vector<Ref<V2018ItemCombinationInfo>> itemCombinations;
  FIELDS(levels, guests, itemCombinations)

  int maxLevel() const { return static_cast<int>(levels.size()); }
  // Null when there is none.
  Ref<V2018LevelInfo> getLevelInfo(int level) const;
  Ref<V2018GuestInfo> getGuestInfoById(int id) const;
};
