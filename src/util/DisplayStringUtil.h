#pragma once

#include <QDateTime>
#include <QString>

/// How the game writes numbers and times for the player.
class DisplayStringUtil {
 public:
  DisplayStringUtil() = delete;

  /// Whole minutes as "2時間5分"; a part that is 0 is left out.
  static QString time(int minutes);
  static QString hourAndMinAndSec(qint64 milliseconds);  // "1時間2分5秒"

  // Dates, in the device's own time.
  static QString date_HHMM(const QDateTime& date) { return local(date, "HH:mm"); }
  static QString date_HMM(const QDateTime& date) { return local(date, "H:mm"); }
  static QString date_MD(const QDateTime& date) { return local(date, "M/d"); }
  static QString date_MDY(const QDateTime& date);  // "3/7(土)"
  static QString date_MDYHMM(const QDateTime& date) {
    return date_MDY(date) + " " + date_HMM(date);
  }
  static QString date_MDHMM(const QDateTime& date) { return local(date, "M/d H:mm"); }
  static QString date_YYYYMD(const QDateTime& date) { return local(date, "yyyy/M/d"); }
  static QString date_YYYYMDHMM(const QDateTime& date) { return local(date, "yyyy/M/d H:mm"); }
  /// "2026/3/7 〜 3/14"
  static QString during(const QDateTime& start, const QDateTime& end) {
    return date_YYYYMD(start) + " 〜 " + date_MD(end);
  }
  static QString duringYYYYMDHMM(const QDateTime& start, const QDateTime& end) {
    return date_YYYYMDHMM(start) + " 〜 " + date_MDHMM(end);
  }

  static QString increaseAndDecreaseValue(int value);  // "+5", "0", "-3"
  static QString shortJpNum(int value);                // "9999", "1万"
  /// 150 as "1.5倍".
  static QString percentToFactor(int percent) { return QString::number(percent / 100.) + "倍"; }

 private:
  static QString local(const QDateTime& date, const QString& format) {
    return date.toLocalTime().toString(format);
  }
};
