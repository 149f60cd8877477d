/*
 * Keeps deadlines by id in memory, as a start date and a length in milliseconds, and compares them
 * with the clock when asked. An elapsed one stays so until it is added anew, removed or ignored.
 */
#include "zel/time/Intervals.h"

#include "platform/base/ClassInfo.h"
#include "platform/time/Clock.h"

namespace {

struct Deadline {
  qint64 date;
  qint64 time;
  bool ignore = false;
};

struct Deadlines : Object {
  std::map<QString, Deadline> byId;
  bool lastValue = false;

  void ignore(const QString& id, bool value) {
    auto at = byId.find(id);
    if (at != byId.end()) at->second.ignore = value;
  }
};

Deadlines& deadlines() {
  static Ref<Deadlines> all = make<Deadlines>();
  return *all;
}

}  // namespace

void Intervals::add(const QString& id, qint64 milliseconds) {
  // Adding an id again restarts it and lifts its ignore.
  deadlines().byId[id] = {Clock::epochMs(), milliseconds};
}
void Intervals::remove(const QString& id) {
  deadlines().byId.erase(id);
}
bool Intervals::has(const QString& id) {
  return deadlines().byId.contains(id);
}

void Intervals::setIgnore(const QString& id, bool value, double delay) {
  Deadlines& all = deadlines();
  if (delay == 0) {
    all.ignore(id, value);
  } else if (has(id)) {
    // Reads lastValue when the delay is over, so the latest setIgnore decides, whichever id it was
    // for. An id removed meanwhile is passed over.
    Clock::after(&all, delay, [&all, id] { all.ignore(id, all.lastValue); });
  }
  all.lastValue = value;
}

bool Intervals::isElapsed(const QString& id) {
  const auto& all = deadlines().byId;
  auto at = all.find(id);
  if (at == all.end() || at->second.ignore) return false;
  return at->second.date + at->second.time <= Clock::epochMs();
}
