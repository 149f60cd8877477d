#include "model/Master.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/login_bonus/LoginBonusCampaignListScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/login_bonus/WatchLoginBonusScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"

namespace {

const Detour toLoginCards("login cards",
                          [] { Director::pushScene(make<LoginBonusCampaignListScene>()); });

struct LoginBonusJourney : Journey {
  // Stops right after the title is tapped, so that the test itself meets the card.
  void launchToCard(const QString& name, const QString& with = "{}") {
    launchAs(name, {.with = with, .loginCard = true});
    tap("btnStartApp");
  }
  // Counts on the first sheet only: [[2, 3, '-1d']] gives 3.
  int stamps() { return player.field("loginStamps").toArray().at(0).toArray().at(1).toInt(); }
  void reachHome() { until(isPastTitle); }
};

TEST_F(LoginBonusJourney, ANoviceGetsAStampEachDay) {
  launchToCard("novice");
  reach<LoginBonusScene>();
  pass(1.2s);
  glimpse("logo");
  see("ようこそ、ぽむるの町へ！");
  picture("welcome");
  EXPECT_LT(placeOf("logo").y(), 80);
  EXPECT_FALSE(canTap(nth(0, "day")));
  tapUntil("きょうのプレゼント");
  see("今日のプレゼントがメッセージBOXに入りました");
  picture("today");
  tapUntil("つぎのプレゼント");
  see("あしたは\n「おにぎり」");
  tapUntil("btnOk");
  picture("stamped");
  Toast::show("OKのうえ", 60);
  // The toast keeps above the OK button while that is in use, and moves to the bottom while a
  // day's present is shown.
  EXPECT_LT(placeOf("OKのうえ").y(), see("btnOk")->y());
  tap(nth(6, "day"));
  see("7日めのボーナス");
  see("きせかえ");
  EXPECT_GT(placeOf("OKのうえ").y(), 590);  // and not on its texts
  picture("present");
  tapAt({30, 400});
  EXPECT_LT(placeOf("OKのうえ").y(), see("btnOk")->y());
  tap("btnOk");
  reachHome();
  EXPECT_GT(placeOf("OKのうえ").y(), 590);
  Toast::allClear();
  EXPECT_EQ(stamps(), 1);

  restart();
  // A second start on the same day adds no stamp; only the skipped day does.
  EXPECT_EQ(stamps(), 1);
  skip(24h);
  restart();
  EXPECT_EQ(stamps(), 2);

  push<LoginBonusCampaignListScene>();
  picture("list");
  tap("ようこそログインボーナス");
  reach<WatchLoginBonusScene>();
  picture("card");
  // nth counts from 0, so two stamps fill 0 and 1, and 2 must be missing.
  EXPECT_TRUE(shows(nth(1, "stamp")));
  EXPECT_FALSE(shows(nth(2, "stamp")));
  tap("btnClose");
  reach<LoginBonusCampaignListScene>();
}

TEST_F(LoginBonusJourney, AWindowLeftOpenOvernightStartsAnewOnceTheRoomRests) {
  startAs("novice", {.loginCard = true});
  auto tapTheRoom = [this] {
    tapAt({700, 300});
    // The wait gives a new start the time to happen, so that staying in the same scene means
    // something.
    pass(5s);
  };
  EXPECT_EQ(stamps(), 1);
  skip(24h);
  standIn.fail(500);
  tapTheRoom();
  reach<MyRoomScene>(0s);  // the start would fail, too
  standIn.behave();
  tap("btnShop");
  reach<ShopTopScene>();
  skip(1min);
  tapTheRoom();
  // A new day has begun, but the game starts anew only from the room, not from the shops.
  reach<ShopTopScene>(0s);
  tap("btnHome");
  tap("btnOk");  // what his room has to tell comes first
  reach<LoginBonusScene>();
  passTitle();
  EXPECT_EQ(stamps(), 2);

  skip(1h);
  tapTheRoom();
  // An hour within the same day isn't enough for a new start.
  reach<MyRoomScene>(0s);
  skip(24h);
  tapAt({700, 300});
  reach<LoginBonusScene>();
  passTitle();
  EXPECT_EQ(stamps(), 3);
}

TEST_F(LoginBonusJourney, TheHostLeavesAfterTheLastBoxAndTheNextCardFollows) {
  // A sheet holds the card, its stamps and the time of the last one. Card 1 gets its seventh stamp
  // today, and card 2 follows in the same start.
  launchToCard("novice", "{'level': 5, 'loginStamps': [[1, 6, '-1d'], [2, 3, '-1d']]}");
  see("「みつばちスーツ」だよ");
  picture("clothes");
  tapUntil("btnOk");
  EXPECT_FALSE(driver.find("talk_arrow"));
  tap("btnOk");
  tapUntil("つぎのプレゼント");
  picture("daily");
  passTitle();
}

TEST_F(LoginBonusJourney, TroubleNeverKeepsThePlayerFromHome) {
  standIn.fail(404, "daily_chara");
  launchToCard("veteran", "{'loginStamps': [[2, 3, '-1d']]}");
  see("通信に失敗しました。");
  tap("OK");
  reachHome();
  // The card could not be shown, and the count is still the three from the start.
  EXPECT_EQ(stamps(), 3);

  standIn.behave();
  standIn.fail(500, "campaign stamp");
  relaunch();
  tap("btnStartApp");
  until(Director::isShowingTamveloDialog);
  EXPECT_FALSE(shows("既に押されています"));
  // Taken before the title is passed, so that any further try on the way home would show as a
  // difference.
  const int tries = standIn.seen("tamvelo/campaign stamp");
  passTitle();
  EXPECT_EQ(standIn.seen("tamvelo/campaign stamp"), tries) << "the card waits for the next start";

  standIn.behave();
  relaunch();
  tap("btnStartApp");
  // This gets in ahead of the card's own call, which then finds today's stamp already set.
  player.call("tamvelo/campaign stamp", "[2]");  // on another device
  see("今日のスタンプは既に押されています。");
  passTitle();
  EXPECT_FALSE(LoadingIcon::isShown());
}

}  // namespace
