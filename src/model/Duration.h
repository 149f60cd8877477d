#pragma once

#include "platform/base/Record.h"

/// A stretch of time of the master tables; its end isn't part of it.
struct Duration {
  QDateTime start, end;
  FIELDS(start, end)

  bool isDuring(const QDateTime& date) const { return start <= date && date < end; }
  bool isPast(const QDateTime& date) const { return end <= date; }
};

/// When something is on, again and again: a job, an outing.
struct Durations {
  std::vector<Duration> all;
  FIELDS(all)

  bool readJson(const QJsonValue& json);

  bool isDuring(const QDateTime& date) const;
  /// The first that hasn't ended, in the order of the table, or the last; null without any.
  const Duration* getCurrentOrNextOrLast() const;
  std::vector<Duration> getNotEnded() const;

  // Of that present or next one. Without any there is no date.
  QDateTime getStartDate() const;
  QDateTime getEndDate() const;
  /// It begins within a day from now.
  bool isSoon() const;
  /// It neither has always been on nor will always be.
  bool isLimited() const;
};
