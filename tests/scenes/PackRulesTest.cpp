/*
 * Tests rules of the shops that need no screen: how rows are spread over pages, how purchase
 * limits are worded, how long ads stay away and when the lottery changes. All but the last are
 * functions of their arguments; the lottery reads GameClock, which the test sets.
 */
#include <gtest/gtest.h>

#include "scenes/shop/vip/PackTexts.h"
#include "scenes/shop/vip/ProductViews.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "zel/time/GameClock.h"

namespace {

TEST(PackRulesTest, RowsGoOnASecondPageOnlyWhenTheScreenIsFull) {
  using Places = std::vector<BuyKMoneyAndPack::RowPlace>;
  // Rows follow one another from 108 on. The last here ends at 514 + 84 = 598 and fits; below it
  // would end at 584 + 84 = 668 and so opens page 1 at 108 again.
  EXPECT_EQ(BuyKMoneyAndPack::placeRows({154, 84, 84, 84, 84}),
            (Places{{0, 108}, {0, 262}, {0, 346}, {0, 430}, {0, 514}}));
  EXPECT_EQ(BuyKMoneyAndPack::placeRows({154, 154, 84, 84, 84}),
            (Places{{0, 108}, {0, 262}, {0, 416}, {0, 500}, {1, 108}}));
}

TEST(PackRulesTest, ButtonAndPopupWordTheLimitDifferently) {
  // A limit of 0 means no limit, whatever has been bought. A limit of one has its own wording, and
  // above that the remainder is told: 3 - 1 = 2.
  for (auto [bought, most, onButton, inPopup] : {std::tuple(3, 0, "", ""),
                                                 {0, 1, "1回限り", "1人1回限り"},
                                                 {1, 3, "あと2回", "あと2回 購入できます"},
                                                 {1, 1, "購入済み", "もう買えません"}}) {
    EXPECT_EQ(PackTexts::shortLimit(bought, most), onButton);
    EXPECT_EQ(PackTexts::limit(bought, most), inPopup);
  }
}

TEST(PackRulesTest, AdsGoForAYearAtMost) {
  QDateTime now(QDate(2025, 6, 11), QTime(9, 5));
  // With no term running, the 30 days count from the third argument: June 12 gives July 12.
  auto fresh = PackTexts::adFree({}, 30, now.addDays(1), now);
  EXPECT_EQ(fresh.after, "2025/7/12 9:05まで");
  EXPECT_EQ(PackTexts::adFree(now.addDays(5), 30, now, now).message, "30日間、延長されます。");
  // 350 + 30 days would pass a year, so the term ends one year from now.
  auto capped = PackTexts::adFree(now.addDays(350), 30, now, now);
  EXPECT_EQ(capped.after, "2026/6/11 9:05まで");
  EXPECT_EQ(capped.message, "広告非表示期限は、最長で1年までです。");
}

TEST(PackRulesTest, TheLotteryChangesAtFiveInJapan) {
  // The last time is 20:00:01 in UTC, one second past five in Japan, so the result must not depend
  // on the zone of the clock.
  for (auto [time, seconds] : {std::pair("2025-06-11T04:59:00+09:00", 60),
                               {"2025-06-11T05:00:00+09:00", 86400},
                               {"2025-06-10T13:00:01-07:00", 86399}}) {
    QDateTime now = QDateTime::fromString(time, Qt::ISODate);
    GameClock::setSource([now] { return now; });
    EXPECT_EQ(now.secsTo(SozaiShopUtil::getNextShopRefreshDate()), seconds) << time;
  }
  // The source is shared by the whole program and would otherwise stay at the last time tested.
  GameClock::setSource(Clock::date);
}

}  // namespace
