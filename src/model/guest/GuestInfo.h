#pragma once

#include "model/guest/GuestBonusType.h"

class PartyEventGuestInfo;

/// A present with which a guest may thank for a party.
class GuestReward : public Object {
 public:
  int itemInfoId = 0;
  double num = 0;
  std::vector<int> weights;  // how likely it is, for each grade of satisfaction
  FIELDS(itemInfoId, num, weights)

  Ref<Item> createItem(double multiple = 1) const;
};

/// What a guest gives at every tenth level.
struct GuestBonus {
  int level = 0, itemInfoId = 0, num = 0;
  int numRel = 0;  // so many more than the time before
  FIELDS(level, itemInfoId, num, numRel)
};

/// Something that a guest would like to have.
class GuestWishInfo : public Object {
 public:
  int id = 0;
  QString name;
  int exp = 0;
  QString startScript, completeScript;
  std::vector<Ref<Item>> items;
  QString explain, charaSerifu;
  FIELDS(id, name, exp, startScript, completeScript, items, explain, charaSerifu)

  bool readJson(const QJsonValue& json);

  // On the content server; empty when it has none.
  QString startScriptPath() const;
  QString completeScriptPath() const;
};

/// One level of friendship with a guest.
class GuestLevelInfo : public Object {
 public:
  int level = 0;
  int needExp = 0;                              // to reach it
  std::vector<Ref<GuestBonusType>> bonusTypes;  // a guest's `levelBonusType` picks one, from 1
  FIELDS(level, needExp, bonusTypes)
};

/// What a level of friendship brings: an item, or more satisfaction or presents, or nothing.
struct GuestLevelUpBonus {
  Ref<Item> item;
  Ref<GuestBonusType> type;

  explicit operator bool() const { return item || type; }
};

/// A character who comes to parties and has a room of his own.
class GuestInfo : public Object {
 public:
  static constexpr int ID_NO_GUEST = -1;

  int id = 0;
  QString name, explain;
  QString charaSwf, iconSwf;  // plain names, or empty
  QString bgm;
  int satisfiedScore = 0, minSatisfied = 0;
  int subHungry = 0, subClean = 0;
  QString paramKey;  // what he likes in a room
  int levelBonusType = 0;
  int resultOffsetX = 0, resultOffsetY = 0, bathOffsetX = 0, bathOffsetY = 0;
  int handOffsetX = 0, handOffsetY = 0;
  std::vector<Ref<GuestReward>> rewards;
  std::vector<GuestBonus> levelUpBonus;    // for the levels from 10, from 20 …
  std::vector<Ref<GuestWishInfo>> wishes;  // from wish 1 on
  std::vector<int> scriptInfoPositions;    // where his scripts begin in their file, and how long
  FIELDS(id, name, explain, charaSwf, iconSwf, bgm, satisfiedScore, minSatisfied, subHungry,
         subClean, paramKey, levelBonusType, resultOffsetX, resultOffsetY, bathOffsetX, bathOffsetY,
         handOffsetX, handOffsetY, rewards, levelUpBonus, wishes, scriptInfoPositions)

  bool readJson(const QJsonValue& json);

  static Ref<GuestInfo> getGuestById(int id);  // or null

  GuestLevelUpBonus getLevelUpBonus(int level) const;
  /// His part in the event that the player looks at; null when he has none.
  Ref<PartyEventGuestInfo> getCurrentEventGuestInfo() const;
};
