#pragma once

#include <QString>
#include <vector>

/// What an item does for a room in the eyes of guests, such as "キュート" 30.
struct ItemParameter {
  QString key;
  int value = 0;
  int bonusValue = 0;  // the part of it that bonuses have added

  /// All names, in the order in which they are shown.
  static const std::vector<QString>& getValidParameterKeys();
  static unsigned getColor(const QString& key);
  /// The level of the valentine event from which it counts.
  static int getUnlockLevel(const QString& key);
  /// Empty when that level brings none.
  static QString getUnlockParameterByLevel(int level);
};
