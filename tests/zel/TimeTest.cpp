/*
 * Covers the date and time helpers, from calendar days in Japan to timers that outlast a closed
 * game. The date tests pass fixed moments in, while the interval and timer tests move the clock
 * with the driver or set it directly. The game timer also reads a store on disk, which its test
 * has to fill before the timer is first asked for.
 */
#include <gtest/gtest.h>

#include <QSettings>
#include <QStandardPaths>

#include "platform/driver/Driver.h"
#include "platform/time/Clock.h"
#include "zel/time/GameTimer.h"
#include "zel/time/Intervals.h"
#include "zel/util/DateUtil.h"
#include "zel/util/TimeUtil.h"

namespace {

// The fixed offset makes the text mean the same moment in whatever zone the device is set to.
QDateTime japan(const char* text) {
  return QDateTime::fromString(QString(text) + "+09:00", Qt::ISODate);
}

TEST(DateUtil, DaysAreThoseOfJapanWhereverTheDeviceIs) {
  // A day begins at baseHour. With 5, 04:59 on January 1 still belongs to December 31, and 05:00
  // opens a day that lasts until 04:59 on the 2nd.
  struct Case {
    const char *a, *b;
    int baseHour;
    bool same;
  } cases[] = {
      {"2024-01-01T00:00", "2024-01-01T23:59", 0, true},
      {"2023-12-31T23:59", "2024-01-01T00:00", 0, false},
      {"2024-01-01T04:59", "2024-01-01T05:00", 5, false},
      {"2024-01-01T05:00", "2024-01-02T04:59", 5, true},
      {"2023-01-01T12:00", "2024-01-01T12:00", 0, false},
  };
  for (const char* zone : {"UTC", "Asia/Tokyo", "America/New_York"}) {
    qputenv("TZ", zone);
    // Makes the C library read the changed TZ; without it the loop could go on in the previous
    // zone.
    tzset();
    for (const Case& c : cases) {
      auto a = japan(c.a).toLocalTime(), b = japan(c.b).toUTC();
      EXPECT_EQ(DateUtil::isSameDay(a, b, c.baseHour), c.same) << c.a << " " << c.b << zone;
    }
    // January 1, 2024 was a Monday, 1. At 02:00 the day that began at 5 on Sunday is still
    // running, so the answer is 0.
    EXPECT_EQ(DateUtil::dayOfWeekInJapan(japan("2024-01-01T02:00").toLocalTime(), 5), 0);
    EXPECT_EQ(DateUtil::dayOfWeekInJapan(japan("2024-01-01T05:00").toLocalTime(), 5), 1);
  }
  EXPECT_FALSE(DateUtil::isSameDay({}, {}));
  EXPECT_EQ(DateUtil::getDayOfWeekString(6), "土");
}

TEST(DateUtil, AMissingBoundIsOpen) {
  QDateTime none, early = japan("2024-01-01T00:00"), late = japan("2024-01-02T00:00");
  EXPECT_TRUE(DateUtil::isDuring(none, none, early));
  // Open bounds don't help a missing moment. Below, the start belongs to the range and the end
  // doesn't.
  EXPECT_FALSE(DateUtil::isDuring(none, none, none));
  EXPECT_TRUE(DateUtil::isDuring(early, late, early));
  EXPECT_FALSE(DateUtil::isDuring(early, late, late));
  EXPECT_FALSE(DateUtil::isDuring(late, none, early));
}

TEST(TimeUtil, RemainingTimesCountStartedMinutes) {
  struct Case {
    qint64 ms;
    const char *text, *japanese;
  } cases[] = {
      {0, "0:00", "0時間00分"},         {1, "0:01", "0時間01分"},
      {1'800'000, "0:30", "0時間30分"}, {3'599'000, "1:00", "1時間00分"},
      {3'660'001, "1:02", "1時間02分"}, {TimeUtil::day(365), "8760:00", "8760時間00分"},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(TimeUtil::toHHMM(c.ms), c.text);
    EXPECT_EQ(TimeUtil::toHHMMJp(c.ms), c.japanese);
  }
}

TEST(Intervals, PassOnTheDevicesClockUnlessSuspended) {
  Driver driver;
  auto passed = [] { return Intervals::isElapsed("to_background"); };
  EXPECT_FALSE(passed());
  Intervals::add("to_background", TimeUtil::min(30));
  driver.run(30 * 60 - 1);
  EXPECT_FALSE(passed());
  driver.run(1);
  EXPECT_TRUE(passed());

  Intervals::setIgnore("to_background", true);
  EXPECT_FALSE(passed());
  // Lifting the suspension with 5 leaves it in force for five more seconds.
  Intervals::setIgnore("to_background", false, 5);
  driver.run(4);
  EXPECT_FALSE(passed());
  // Suspending again within those five seconds must cancel the pending end, which would otherwise
  // come one second into the next run.
  Intervals::setIgnore("to_background", true);  // the next ad
  driver.run(4);
  EXPECT_FALSE(passed());
  Intervals::setIgnore("to_background", false, 5);
  driver.run(5);
  EXPECT_TRUE(passed());

  Intervals::setIgnore("to_background", true);
  // Adding the name again also ends its suspension, so moving the clock an hour past the new 30
  // minutes is enough.
  Intervals::add("to_background", TimeUtil::min(30));
  Clock::setDate(Clock::date().addSecs(3600));
  EXPECT_TRUE(passed());
}

TEST(Period, Overlaps) {
  auto at = [](double hour) { return japan("2024-01-01T00:00").addMSecs(hour * 3'600'000); };
  struct Case {
    double start, end;
    std::optional<std::pair<double, double>> overlap;
  } cases[] = {
      {9, 10, {{10, 10}}},          {11, 12, {}},         {9, 12, {{10, 11}}},
      {9, 10.5, {{10, 10.5}}},      {8, 9, {}},           {10.5, 12, {{10.5, 11}}},
      {10.2, 10.4, {{10.2, 10.4}}}, {10, 11, {{10, 11}}},
  };
  Period period(at(10), at(11));
  for (const Case& c : cases) {
    auto overlap = period.getOverlapPeriod({at(c.start), at(c.end)});
    ASSERT_EQ(overlap.has_value(), c.overlap.has_value()) << c.start << " " << c.end;
    if (!overlap) continue;
    EXPECT_EQ(overlap->start(), at(c.overlap->first)) << c.start;
    EXPECT_EQ(overlap->end(), at(c.overlap->second)) << c.start;
  }
  EXPECT_THROW(Period(at(2), at(1)), std::invalid_argument);
}

class Listener : public Object {};

TEST(GameTimer, MakesUpForTheTimeThatTheGameWasClosed) {
  QTemporaryDir home;
  // Has to precede the store's path, which is looked up beneath this directory.
  qputenv("XDG_DATA_HOME", home.path().toLocal8Bit());
  Driver driver;
  QSettings store(
      QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + "/game_time.ini",
      QSettings::IniFormat);
  // First started 160 s ago and last seen 150 s ago, so 10 s of the current minute are used and 50
  // remain. Starting adds the 150 s away: 160 = 2 * 60 + 40, hence one call with 2 and 20 s left.
  store.setValue("firstTime", Clock::epochMs() - 160'000);
  store.setValue("lastTime", Clock::epochMs() - 150'000);
  store.sync();

  auto owner = make<Listener>();
  std::vector<int> calls, fast;
  GameTimer& timer = GameTimer::instance();
  timer.addIntervalFunction("minute", 60, owner.get(), [&](int times) { calls.push_back(times); });
  EXPECT_NEAR(timer.getRemainTime("minute"), 50, 0.1);
  timer.start();
  EXPECT_EQ(calls, std::vector{2});
  EXPECT_NEAR(timer.getRemainTime("minute"), 20, 0.1);
  store.sync();
  EXPECT_EQ(store.value("lastTime").toLongLong(), Clock::epochMs());

  // In a window with a period of its own, that time counts for the window's period first.
  timer.addIntervalFunction("bonus", 60, owner.get(), [&](int times) { fast.push_back(times); });
  QDateTime now = Clock::date();
  timer.setLimitedInterval("bonus", {now, now.addSecs(30)}, 10);
  // 25 s give the bonus two periods of 10 and finish the 20 s left of the minute. After the owner
  // is disposed of, 100 more seconds bring no call.
  driver.run(25);
  EXPECT_EQ(fast, std::vector({1, 1}));
  owner->dispose();
  driver.run(100);
  EXPECT_EQ(calls, std::vector({2, 1}));
}

}  // namespace
