#pragma once

#include <QDateTime>

#include "platform/base/Record.h"

/// A count that begins anew each day, at an hour of Japan's time. On the wire: [hour, count, when].
struct DailyCounter {
  int resetHour = 0;
  int counter = 0;
  double updated = 0;  // epoch milliseconds of the last read or write
  LIST_FIELDS(resetHour, counter, updated)

  int get();
  /// For what was begun then. If that was on an earlier day, the present one begins without it.
  void increment(const QDateTime& begun);
};

/// Several such counts that begin anew together. On the wire: [hour, how many, each count …, when].
struct DailyCounters {
  int resetHour = 0;
  std::vector<int> counters;
  double updated = 0;
  FIELDS(resetHour, counters, updated)

  bool readJson(const QJsonValue& json);

  int getOrCreate(int index);
  int increment(int index);
  void setCounter(int index, int value);

 private:
  int& at(int index);
};
