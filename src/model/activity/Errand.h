#pragma once

#include <QDateTime>

/// Where the creature is: at a job or on an outing, and until when; at home without either. The
/// player's record tells (`UserData::errand`), and a screen that shows it compares that with what
/// it shows: another device may have fetched the creature since, or sent it elsewhere.
struct Errand {
  int workInfoId = 0, travelInfoId = 0;
  QDateTime end;

  /// It's away.
  explicit operator bool() const { return workInfoId != 0 || travelInfoId != 0; }
  bool operator==(const Errand&) const = default;
  /// The time is up, or the player's creature isn't on it any more.
  bool isOver() const;
};
