/*
 * Builds texts for durations, dates and numbers.
 */
#include "util/DisplayStringUtil.h"

#include "zel/util/DateUtil.h"

QString DisplayStringUtil::time(int minutes) {
  int hours = minutes / 60, rest = minutes % 60;
  // Both parts below vanish at 0, which would leave the text empty.
  if (hours == 0 && rest == 0) return "0分";
  return (hours > 0 ? QString::number(hours) + "時間" : QString()) +
         (rest > 0 ? QString::number(rest) + "分" : QString());
}

QString DisplayStringUtil::hourAndMinAndSec(qint64 milliseconds) {
  qint64 seconds = std::max<qint64>(milliseconds % 60'000 / 1000, 0);
  // 7,325,000 gives "2時間2分5秒", and 5,000 gives "0分5秒", since time() writes out zero minutes.
  return time(static_cast<int>(milliseconds / 60'000)) + QString::number(seconds) + "秒";
}

QString DisplayStringUtil::date_MDY(const QDateTime& date) {
  // Qt counts from Monday as 1 to Sunday as 7; the remainder turns Sunday into 0.
  int weekday = date.toLocalTime().date().dayOfWeek() % 7;
  return date_MD(date) + "(" + DateUtil::getDayOfWeekString(weekday) + ")";
}

QString DisplayStringUtil::increaseAndDecreaseValue(int value) {
  return (value > 0 ? "+" : "") + QString::number(value);
}

QString DisplayStringUtil::shortJpNum(int value) {
  // Cut off, not rounded: 19,999 gives "1万".
  return value >= 10'000 ? QString::number(value / 10'000) + "万" : QString::number(value);
}
