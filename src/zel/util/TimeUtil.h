#pragma once

#include <QString>

/// Lengths of time in milliseconds, and the texts of those that remain.
class TimeUtil {
 public:
  TimeUtil() = delete;

  static constexpr qint64 sec(int v) { return v * qint64(1000); }
  static constexpr qint64 min(int v) { return v * qint64(60'000); }
  static constexpr qint64 hour(int v) { return v * qint64(3'600'000); }
  static constexpr qint64 day(int v) { return v * qint64(86'400'000); }

  static constexpr double timeToSec(double ms) { return ms / 1000; }
  static constexpr double timeToMin(double ms) { return ms / 60'000; }
  static constexpr double timeToHour(double ms) { return ms / 3'600'000; }
  static constexpr double timeToDay(double ms) { return ms / 86'400'000; }

  /// Hours and minutes, a started minute counting as a whole one: "1:05", "1時間05分".
  static QString toHHMM(qint64 ms);
  static QString toHHMMJp(qint64 ms);
};
