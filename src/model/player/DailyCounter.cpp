/*
 * Counts things per day without a timer: each access compares the time of the previous access with
 * the present and starts from zero if the day has changed. Reading therefore also changes the
 * stored state. DailyCounter holds one count, and DailyCounters sends its reads and writes through
 * at().
 */
#include "model/player/DailyCounter.h"

#include <QJsonArray>

#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

/// Whether a new day has begun since; from now on it's that of the present moment.
bool turnDay(double& updated, int resetHour) {
  QDateTime now = GameClock::now();
  auto last = QDateTime::fromMSecsSinceEpoch(static_cast<qint64>(updated), Qt::UTC);
  // The old time must be read before this line overwrites it. An updated of 0 stands for 1970, so
  // a fresh counter starts with a new day.
  updated = static_cast<double>(now.toMSecsSinceEpoch());
  return !DateUtil::isSameDay(now, last, resetHour);
}

}  // namespace

int DailyCounter::get() {
  if (turnDay(updated, resetHour)) counter = 0;
  return counter;
}

void DailyCounter::increment(const QDateTime& begun) {
  // get() clears a past day's count first. With 3 counted today, something begun today gives 4,
  // and something begun yesterday leaves 3.
  counter = get() + (DateUtil::isSameDay(begun, GameClock::now(), resetHour) ? 1 : 0);
}

bool DailyCounters::readJson(const QJsonValue& json) {
  if (!json.isArray()) return false;
  QJsonArray list = json.toArray();
  if (list.size() < 3) return false;
  Json::read(list.takeAt(0), resetHour);
  // The time is taken from the end because the number of counts varies: [4, 2, 7, 9, 1000] gives
  // hour 4, time 1000 and, once the 2 is removed, the counts 7 and 9.
  Json::read(list.takeAt(list.size() - 1), updated);
  list.removeFirst();
  return Json::read(list, counters);
}

int DailyCounters::getOrCreate(int index) {
  return at(index);
}

int DailyCounters::increment(int index) {
  return ++at(index);
}

void DailyCounters::setCounter(int index, int value) {
  at(index) = value;
}

int& DailyCounters::at(int index) {
  constexpr int Highest = 1 << 16;
  if (index < 0 || index > Highest) {
    // A damaged number must not make the list grow without end.
    qWarning() << "there is no count" << index;
    static int unkept;
    // Set to zero on each call, so a write to a refused index is lost and increment() returns 1.
    return unkept = 0;
  }
  // The day is turned before resizing, so the new entries are zero. The returned reference holds
  // only until the next call, which may clear or move the list.
  if (turnDay(updated, resetHour)) counters.clear();
  if (index >= static_cast<int>(counters.size())) counters.resize(index + 1);
  return counters.at(index);
}
