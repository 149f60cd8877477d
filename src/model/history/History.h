#pragma once

#include "model/player/ChangeValues.h"

/// One thing that the player has done, as the server remembers it. Each kind has its class
/// (`HistoryKinds.h`); one that this version of the game doesn't know is a plain `History`.
/// `HistoryTexts` puts an entry into words.
class History : public Object {
 public:
  static constexpr int NOT_COUNTED = -1;

  Ref<ChangeValues> changeValues;  // may be missing
  QString keyString;
  QDateTime created;
  int count = NOT_COUNTED;  // how often he had done the like by then
  bool admin = false;
  FIELDS(changeValues, keyString, created, count, admin)

  /// Null, with a line in the log, when any of its values doesn't fit.
  static Ref<History> parse(const QJsonValue& json);

  bool countable() const { return count != NOT_COUNTED; }
};
