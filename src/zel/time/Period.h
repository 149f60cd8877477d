#pragma once

#include <optional>

#include "zel/time/GameClock.h"

/// A stretch of time on the game's clock, its end not included.
class Period {
 public:
  /// Throws when the end is before the start.
  Period(const QDateTime& start, const QDateTime& end);

  const QDateTime& start() const { return start_; }
  const QDateTime& end() const { return end_; }
  qint64 getMills() const { return start_.msecsTo(end_); }

  bool isDuring(const QDateTime& date = GameClock::now()) const {
    return start_ <= date && date < end_;
  }
  bool isBefore(const QDateTime& date = GameClock::now()) const { return date < start_; }
  bool isAfter(const QDateTime& date = GameClock::now()) const { return end_ <= date; }

  bool isOverlap(const Period& other) const { return getOverlapPeriod(other).has_value(); }
  /// What both have in common. A period that ends where this one starts has an empty one with it.
  std::optional<Period> getOverlapPeriod(const Period& other) const;

 private:
  QDateTime start_, end_;
};
