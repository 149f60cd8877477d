#pragma once

#include <QDateTime>
#include <QString>

/// How the game writes numbers and times for the player.
class DisplayStringUtil {
 public:
  DisplayStringUtil() = delete;

  /// Whole minutes as "2時間5分"; a part that is 0 is left out.
  static QString time(int minutes) {
    int hours = minutes / 60, rest = minutes % 60;
    if (hours == 0 && rest == 0) return "0分";
    return (hours > 0 ? QString::number(hours) + "時間" : QString()) +
           (rest > 0 ? QString::number(rest) + "分" : QString());
  }
  /// 150 as "1.5倍".
  static QString percentToFactor(int percent) { return QString::number(percent / 100.) + "倍"; }

  // Dates, in the device's own time.
  static QString date_HMM(const QDateTime& date) { return date.toLocalTime().toString("H:mm"); }
  static QString date_MD(const QDateTime& date) { return date.toLocalTime().toString("M/d"); }
  static QString date_MDHMM(const QDateTime& date) {
    return date.toLocalTime().toString("M/d H:mm");
  }
};
