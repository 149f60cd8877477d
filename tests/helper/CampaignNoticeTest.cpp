/*
 * Checks two short Japanese notices about things open for a limited time: the line for a reward
 * campaign, and the line for a job with opening periods. The first comes back from a helper as a
 * plain string; the second is drawn on a screen and looked for there. Both are judged against the
 * fixed time of the test world.
 */
#include <QTimeZone>

#include "helper/reward/CampaignHelper.h"
#include "support/Screen.h"
#include "support/World.h"
#include "ui/parts/LimitedTravelOrWorkAlertText.h"

namespace {

struct CampaignNoticeTest : ScreenTest {
  World world;

  CampaignNoticeTest() { World::player("{'items':{},'level':20}"); }

  // Built in UTC+9 whatever zone the machine is in, so the cases mean the same instants
  // everywhere.
  static QDateTime at(int day, int hour, int minute = 0) {
    return QDateTime(QDate(2021, 5, day), QTime(hour, minute), QTimeZone(9 * 3600));
  }
};

TEST_F(CampaignNoticeTest, NamesTheFirstThingThatIsBetter) {
  auto line = [](auto change) {
    auto campaign = make<Campaign>();
    campaign->startDate = World::now.addDays(-1);
    campaign->endDate = QDateTime(QDate(2021, 7, 3), QTime(9, 5));
    change(*campaign);
    return CampaignHelper::getDisplayText(*campaign);
  };
  EXPECT_EQ(line([](Campaign&) {}), "7/3 9:05まで ");
  // Two values are set here, and only the stroke bonus is named: 200 reads as 2倍.
  EXPECT_EQ(line([](Campaign& c) { c.workMile = 125, c.strokeBonusTolmi = 200; }),
            "7/3 9:05まで なでボーナス 2倍!");
  EXPECT_EQ(line([](Campaign& c) { c.workFatigue = 50; }), "7/3 9:05まで つかれ半分!");
  // The figure is what remains of the fatigue, so 70 reads as 30% less.
  EXPECT_EQ(line([](Campaign& c) { c.workFatigue = 70; }), "7/3 9:05まで つかれ30%減!");
  EXPECT_EQ(line([](Campaign& c) { c.endDate = World::now; }), "");
}

TEST_F(CampaignNoticeTest, SaysUntilOrFromWhenAJobIsOpen) {
  // It's nine in the evening in Japan, where the days of the game begin.
  auto local = [](const QDateTime& date, const char* format) {
    // The notice shows local time, so a fixed text would fail outside Japan.
    return date.toLocalTime().toString(format);
  };
  struct Case {
    std::vector<Duration> periods;
    QString text;
  } cases[] = {
      {{{at(10, 8), at(10, 23, 30)}}, local(at(10, 23, 30), "H:mm") + "まで"},
      {{{at(10, 8), at(20, 18, 30)}}, local(at(20, 18, 30), "M/d H:mm") + "まで"},
      {{{at(11, 10), at(11, 12)}}, local(at(11, 10), "M/d H:mm") + "から"},
      {{{at(9, 10), at(9, 12)}, {at(11, 10), at(11, 12)}},
       "次回" + local(at(11, 10), "H:mm") + "から"},
  };
  for (const Case& one : cases) {
    auto job = make<WorkInfo>();
    job->name = "パン屋さん";
    job->durations.all = one.periods;
    auto notice = make<LimitedTravelOrWorkAlertText>(*job);
    notice->sigReady.add(ear.get(), [this] { heard << "ready"; });
    top()->addChild(notice);
    driver.run(0.1);
    EXPECT_TRUE(driver.shows(one.text)) << one.text;
    // Taken away so that its text can't satisfy the next case.
    notice->removeFromParent();
  }
  EXPECT_EQ(taken(), "ready ready ready ready");
}

}  // namespace
