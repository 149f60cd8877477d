/*
 * Holds the game's date as an offset in milliseconds from the device's clock: syncing or setting
 * replaces the offset, and reading adds it to the current time.
 */
#include "service/DateService.h"

#include "platform/time/Clock.h"

Future<QDateTime> DateService::syncDate() {
  qint64 asked = Clock::epochMs();
  return post<double>(JsonRpcRequest::reading("getDateTime")).apply([this, asked](double now) {
    offset_ = now - double(asked);
    return QDateTime::fromMSecsSinceEpoch(qint64(now), Qt::UTC);
  });
}

QDateTime DateService::getDate() const {
  return Clock::date().addMSecs(qint64(offset_));
}

void DateService::setDate(const QDateTime& date) {
  offset_ = double(date.toMSecsSinceEpoch() - Clock::epochMs());
}
