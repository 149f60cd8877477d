/*
 * Answers calendar questions by Japan's days, and compares moments regardless of time zone.
 */
#include "zel/util/DateUtil.h"

#include <iterator>

#include "zel/time/GameClock.h"
#include "zel/util/TimeUtil.h"

namespace {
QDate dayInJapan(const QDateTime& date, int baseHour) {
  // Japan is at UTC+9, and a base hour shifts the offset back. With 4 it is UTC+5, so 03:59 in
  // Japan reads as 23:59 of the day before and 04:00 begins the new day.
  return date.toOffsetFromUtc((9 - baseHour) * 3600).date();
}
}  // namespace

bool DateUtil::isSameDay(const QDateTime& a, const QDateTime& b, int baseHour) {
  return a.isValid() && b.isValid() && dayInJapan(a, baseHour) == dayInJapan(b, baseHour);
}

int DateUtil::dayOfWeekInJapan(const QDateTime& date, int baseHour) {
  // Qt counts Monday as 1 and Sunday as 7; the remainder makes Sunday 0.
  return dayInJapan(date.isValid() ? date : Clock::date(), baseHour).dayOfWeek() % 7;
}

QString DateUtil::getDayOfWeekString(int dayOfWeek) {
  if (dayOfWeek < 0 || dayOfWeek >= std::ssize(DAY_OF_WEEK_JP)) return {};
  return QString::fromUtf16(DAY_OF_WEEK_JP[dayOfWeek]);
}

bool DateUtil::isDuring(const QDateTime& start, const QDateTime& end, const QDateTime& date) {
  if (!date.isValid()) return false;
  return (!start.isValid() || start <= date) && (!end.isValid() || date < end);
}

qint64 DateUtil::getTimeUntil(const QDateTime& date) {
  return GameClock::now().msecsTo(date);
}

QDateTime DateUtil::addDay(const QDateTime& date, int days) {
  return date.addMSecs(TimeUtil::day(days));
}
