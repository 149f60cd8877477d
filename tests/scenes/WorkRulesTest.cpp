/*
 * Checks the rules behind the job list: the salary shown, the text on a limited job's period, the
 * shortened conditions of a locked job and the draw of companions. The rules are called directly,
 * without a scene, on models built for each case.
 */
#include <gtest/gtest.h>

#include "helper/companion/CompanionChoice.h"
#include "model/campaign/Campaign.h"
#include "scenes/work/SearchWorkListScene.h"
#include "scenes/work/WorkOffer.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

TEST(WorkRulesTest, CutsTheSalaryAfterEachFactor) {
  struct Case {
    bool friendBadge, petitBadge;
    int percent;
    WorkOffer::Salary shown;
  };
  // A campaign of 80 percent does not lower the 130. With the petit badge 130 becomes 195, and 150
  // percent of that is 292.5, cut to 292. The flag beside the amount is true just in that row.
  for (const Case& c : {Case{false, false, 100, {130, false}},
                        {false, false, 80, {130, false}},
                        {false, true, 100, {195, false}},
                        {false, true, 150, {292, true}},
                        {true, true, 100, {390, false}}}) {
    auto player = make<UserData>();
    player->friendBadgeExpire = GameClock::now().addDays(c.friendBadge ? 1 : -1);
    player->enablePetitFriendBadge = c.petitBadge;
    auto campaign = make<Campaign>();
    campaign->workSalary = c.percent;
    EXPECT_EQ(WorkOffer::salary(130, *player, campaign.get()), c.shown) << c.shown.amount;
  }
}

TEST(WorkRulesTest, SaysWhenALimitedJobBegins) {
  const QDateTime noon = QDateTime::fromString("2025-06-11T12:00:00+09:00", Qt::ISODate);
  // The clock stands still at noon, so spans given in hours from now yield fixed texts. The moment
  // is captured by copy, because the source must not depend on a local of this test.
  GameClock::setSource([noon] { return noon; });
  auto at = [&](int hours) { return noon.addSecs(3600LL * hours); };
  auto span = [&](int from, int to) { return Duration{at(from), at(to)}; };
  const QString today = DisplayStringUtil::date_HMM(at(3));
  const QString tomorrow = DisplayStringUtil::date_MDHMM(at(20));
  struct Case {
    std::vector<Duration> times;
    int dailyLimit;
    WorkOffer::Period shown;
  };
  // The 2 passed to period is today's count, hence 2 / 3 under a limit of 3. A future span reads
  // as a beginning if none went before and as the next time if one did. With a daily limit the
  // count takes the caption and the next time moves to the second text.
  for (const Case& c : std::vector<Case>{
           {{span(0, 1)}, 0, {true, "", ""}},
           {{span(0, 1)}, 3, {true, "今日の回数: 2 / 3", ""}},
           {{span(3, 40)}, 0, {false, today + " 開始", ""}},
           {{span(-5, -1), span(20, 21)}, 0, {false, "次回 " + tomorrow + "〜", ""}},
           {{span(-5, -1), span(3, 4)}, 3, {false, "今日の回数: 2 / 3", "次回 " + today + "〜"}},
           {{span(-5, -1)}, 0, {false, "終了しました", ""}}}) {
    auto job = make<WorkInfo>();
    job->durations.all = c.times;
    job->dailyLimit = c.dailyLimit;
    EXPECT_EQ(WorkOffer::period(*job, 2), c.shown) << c.shown.caption.toStdString();
  }
}

TEST(WorkRulesTest, ShortensTheConditionsOfALockedJob) {
  // Conditions are joined last first. A text of 44 characters stays whole, while one of 45 already
  // gets the dots after its 45 characters.
  EXPECT_EQ(SearchWorkListScene::shortText({"一", "二"}), "二、一");
  EXPECT_EQ(SearchWorkListScene::shortText({QString(44, 'a')}), QString(44, 'a'));
  for (int length : {45, 60}) {
    EXPECT_EQ(SearchWorkListScene::shortText({QString(length, 'a')}), QString(45, 'a') + "...");
  }
}

TEST(WorkRulesTest, DrawsEachValidCompanionOnce) {
  auto user = [](const char* id, int level) {
    auto one = make<UserData>();
    one->id = id;
    one->level = level;
    return one;
  };
  auto isValid = [](const UserData& one) { return one.level >= 3; };
  auto only = user("only", 5), young = user("young", 2), stranger = user("stranger", 3);
  using Members = CompanionChoice::Members;
  auto two = make<CompanionChoice>(isValid, 2), one = make<CompanionChoice>(isValid, 1);
  // The preferred companion takes the first place and is not drawn again from the list. With one
  // other valid candidate left, the random draw has a single outcome. Places that stay unfilled
  // hold null, also when one companion is wanted.
  EXPECT_TRUE(two->choiceRandom({only, young, stranger}, only) == (Members{only, stranger}));
  EXPECT_TRUE(two->choiceRandom({young, stranger}) == (Members{stranger, nullptr}));
  EXPECT_TRUE(one->choiceRandom({only, stranger}, only) == (Members{only, nullptr}));
}
