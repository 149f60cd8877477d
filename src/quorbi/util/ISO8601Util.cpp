/*
 * Reads a date by stripping the marks and slicing the bare digits, and writes one by joining a day
 * and a time, both converted to UTC first.
 */
#include "quorbi/util/ISO8601Util.h"

#include <QRegularExpression>

QDateTime ISO8601Util::parseDateTimeString(const QString& text) {
  static const QRegularExpression marks("[-:TZ]");
  // Both forms come down to the same digits: "2018-02-14T15:30:05Z" gives "20180214153005". The
  // first eight are the day and the next six the time, so a ".250" after them isn't read.
  QString digits = QString(text).remove(marks);
  QDate date = QDate::fromString(digits.left(8), "yyyyMMdd");
  QTime time = digits.size() > 8 ? QTime::fromString(digits.mid(8, 6), "HHmmss") : QTime(0, 0);
  return date.isValid() && time.isValid() ? QDateTime(date, time, Qt::UTC) : QDateTime();
}

QString ISO8601Util::formatExtendedDateTime(const QDateTime& date) {
  return formatExtendedDate(date) + "T" + formatExtendedTime(date) + "Z";
}
QString ISO8601Util::formatBasicDateTime(const QDateTime& date) {
  return formatBasicDate(date) + "T" + formatBasicTime(date) + "Z";
}
QString ISO8601Util::formatExtendedDate(const QDateTime& date) {
  return date.toUTC().toString("yyyy-MM-dd");
}
QString ISO8601Util::formatBasicDate(const QDateTime& date) {
  return date.toUTC().toString("yyyyMMdd");
}
QString ISO8601Util::formatExtendedTime(const QDateTime& date) {
  return date.toUTC().toString("HH:mm:ss");
}
QString ISO8601Util::formatBasicTime(const QDateTime& date) {
  return date.toUTC().toString("HHmmss");
}
