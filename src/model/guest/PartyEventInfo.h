#pragma once

#include "model/guest/GuestInfo.h"
#include "model/guest/condition/Condition.h"
#include "model/guest/condition/Score.h"

/// Totals of a parameter, from `start` to below `end`.
struct Range {
  static constexpr int OPEN = -1;

  int start = 0, end = OPEN;

  QString toString() const;  // "50〜120", "120以上"
};

/// A guest's part in one party event.
class PartyEventGuestInfo : public Object {
 public:
  int guestId = 0, eventId = 0;
  // `paramValue` of his own parameter add `paramAddWeight` to his weight, up to `paramMaxWeight`.
  int paramValue = 0, paramAddWeight = 0, paramMaxWeight = 0;
  int addScoreByTheme = 0, addScoreByParam = 0, addExp = 0;
  int maxLevel = 0;
  std::vector<Ref<GuestReward>> rewards;  // in this event alone
  std::vector<int> themeParamWeights;     // how likely he is to come, in each band of the theme
  FIELDS(guestId, eventId, paramValue, paramAddWeight, paramMaxWeight, addScoreByTheme,
         addScoreByParam, addExp, maxLevel, rewards, themeParamWeights)

  /// The totals of the theme at which he comes, in the event that the player looks at. None when he
  /// never does.
  std::optional<Range> visitParameterRange() const;
};

/// One level of a party event.
class PartyEventLevelInfo : public Object {
 public:
  int level = 0;
  int needExp = 0;         // to reach it
  QString availableParam;  // things with it can be used from here on
  int maxSmallObj = 0, maxOverWall = 0, maxCeiling = 0;
  Ref<Item> bonus;
  FIELDS(level, needExp, availableParam, maxSmallObj, maxOverWall, maxCeiling, bonus)
};

/// A name that a party can earn.
class PartyEventNameInfo : public Object {
 public:
  int id = 0;
  QString name;
  int priority = 0;
  QString script, frame;  // plain names, or empty
  Condition condition;
  Score score;
  bool hide = false;  // until the player has earned it
  FIELDS(id, name, priority, script, frame, condition, score, hide)

  bool readJson(const QJsonValue& json);
};

/// A season of parties around one theme.
class PartyEventInfo : public Object {
 public:
  int id = 0;
  QString name;
  QString filename;  // the stem of its pictures and pages; a plain name, or empty
  QString param;     // its theme
  QString level;     // what its level is called
  QDateTime startDate, endDate;
  int maxThemeScore = 0, maxParamScore = 0;
  std::vector<Ref<PartyEventGuestInfo>> guests;
  std::vector<Ref<PartyEventLevelInfo>> levels;  // from level 1 on
  std::vector<Ref<PartyEventNameInfo>> names;    // each at the place of its id
  std::vector<int> certIds;
  std::vector<int> themeParamRange;  // where each band of the theme begins
  int tutorialItem = 0;
  std::vector<int> recommendItems;
  FIELDS(id, name, filename, param, level, startDate, endDate, maxThemeScore, maxParamScore, guests,
         levels, names, certIds, themeParamRange, tutorialItem, recommendItems)

  bool readJson(const QJsonValue& json);

  bool isDuring(const QDateTime& date) const;
  int getMaxLevel() const { return static_cast<int>(levels.size()); }
  /// The parameters that count in it: its theme, then what its guests like.
  std::vector<QString> validParameters() const;

  // Null when there is none.
  Ref<PartyEventGuestInfo> getPartyEventGuestInfo(int guestId) const;
  Ref<PartyEventLevelInfo> getLevelInfo(int level) const;
  Ref<PartyEventNameInfo> getPartyNameInfo(int partyNameId) const;
};
