#pragma once

#include <QDateTime>

/// The game's calendar. Its days are those of Japan, wherever the device is, and begin at midnight
/// or, with a base hour, later. A date that was never set is an invalid one.
class DateUtil {
 public:
  DateUtil() = delete;

  static constexpr const char16_t* DAY_OF_WEEK_JP[] = {u"日", u"月", u"火", u"水",
                                                       u"木", u"金", u"土"};

  /// False when either date was never set.
  static bool isSameDay(const QDateTime& a, const QDateTime& b, int baseHour = 0);
  /// 0 for Sunday to 6. Without a date it is the device's present one.
  static int dayOfWeekInJapan(const QDateTime& date = {}, int baseHour = 0);
  static QString getDayOfWeekString(int dayOfWeek);

  /// Whether start ≤ date < end. A bound that was never set is open.
  static bool isDuring(const QDateTime& start, const QDateTime& end, const QDateTime& date);
  /// Milliseconds from the game's present date; negative when it has passed.
  static qint64 getTimeUntil(const QDateTime& date);
  /// As many times 24 hours later.
  static QDateTime addDay(const QDateTime& date, int days);
};
