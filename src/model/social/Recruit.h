#pragma once

#include "platform/base/Record.h"

/// A notice on the board on which players look for friends.
class Recruit : public Object {
 public:
  static constexpr int NO_LIMIT = -1;
  /// How often the writer would like his friends to come and stroke.
  enum StrokeFrequency : int { EveryFewDays, OnceADay, TwiceADay, ThriceADay, NoPreference };

  QString userDataId;
  int level = 0;
  QDateTime created;
  QDateTime period;  // when it ends
  QString message;
  int num = 0;  // how many more friends he wants
  int strokeFrequency = EveryFewDays;
  FIELDS(userDataId, level, _minLevel, _maxLevel, created, period, message, num, strokeFrequency)

  // The levels of the players for whom it is meant.
  int minLevel() const { return _minLevel; }
  int maxLevel() const { return _maxLevel; }

 private:
  int _minLevel = 0, _maxLevel = 0;
};
