#pragma once

#include <QDateTime>

/// Dates as texts in UTC, in the server's two forms: "2018-02-14T15:30:05Z" and
/// "20180214T153005Z". Records read theirs by themselves.
class ISO8601Util {
 public:
  ISO8601Util() = delete;

  /// Either form, or the day alone. Fractions of a second are cut. An invalid date for all else.
  static QDateTime parseDateTimeString(const QString& text);

  static QString formatExtendedDateTime(const QDateTime& date);
  static QString formatBasicDateTime(const QDateTime& date);
  static QString formatExtendedDate(const QDateTime& date);
  static QString formatBasicDate(const QDateTime& date);
  static QString formatExtendedTime(const QDateTime& date);
  static QString formatBasicTime(const QDateTime& date);
};
