#include "helper/ad/AdBannerManager.h"
#include "model/FlagId.h"
#include "model/Master.h"
#include "scenes/cert/CertScene.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/FushigiExpireContainer.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/RunScriptScene.h"
#include "scenes/home/care/MenuMode.h"
#include "script/ReserveScripts.h"
#include "script/ScriptRuntime.h"
#include "service/UserDataService.h"
#include "service/activity/WorkService.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "ui/popup/ExplainUsingFriendPointPopup.h"
#include "util/TransitSceneUtil.h"

namespace {

struct HomeJourney : Journey {
  static constexpr QPointF Floor{480, 330};

  template <class Mode>
  static bool isIn() {
    auto home = Director::runningScene().as<MyRoomScene>();
    return home && home->currentMode().as<Mode>();
  }
};

TEST_F(HomeJourney, ANewPlayerIsGreetedInARoomThatIsAllHis) {
  startAs("new", {.welcome = true});
  auto home = reach<MyRoomScene>();
  EXPECT_TRUE(home->scriptRuntime->currentScript()->path.contains("/greeting/"));
  tapUntil("btnCamera");
  EXPECT_TRUE(player.hasFlag(FlagId::COMPLETE_OPENING_TUTORIAL));
  EXPECT_FALSE(player.text("pomulName").isEmpty());
  EXPECT_EQ(player.number("lastNoticeId"), 1);
  EXPECT_TRUE(canTap("btnShop"));
}

TEST_F(HomeJourney, TheButtonsFadeAndTheCreatureIdlesOn) {
  startAs("veteran", {.with = "{'hungry': 40, 'fatigue': 30, 'happyFlowerExpire': '+2h'}"});
  auto home = reach<MyRoomScene>();
  see("homeBanner");
  glimpse("at rest");
  tap("btnCert");
  reach<CertScene>();
  tap("closeBtn");
  reach<MyRoomScene>();

  pass(5.5s);
  EXPECT_FALSE(canTap("btnCamera"));
  tapAt(Floor);
  pass(0.5s);
  EXPECT_TRUE(canTap("btnCamera"));
  tapAt(Floor);
  until(isIn<MenuMode>);
  pass(0.5s);
  glimpse("header");
  EXPECT_EQ(textOf("tfMeterFood"), "40 / 100");
  EXPECT_EQ(textOf("tfHappyFlower"), "2:00");

  // A meter waits for its script.
  $userData().stroke();
  until([] { return UserData::viewer()->fatigue < 30; });
  EXPECT_EQ(textOf("tfMeterTired"), "30 / 100");
  home->refreshFatigue(-5);
  EXPECT_EQ(textOf("tfMeterTired"), QString("%1 / 100").arg(player.number("fatigue")));

  for (int i = 0; i < 2; ++i) AdBannerManager::instance().setAdArea(QRectF(0, 0, 960, 40));
  EXPECT_EQ(home->header->y(), 40);
  AdBannerManager::instance().reset();

  Ref<Script> idling = home->scriptRuntime->currentScript();
  until(
      [&] {
        const Ref<Script>& now = home->scriptRuntime->currentScript();
        return now && now != idling;
      },
      90s);
}

TEST_F(HomeJourney, AJobThatHasEndedIsPaidAndItsBreakOffIsDropped) {
  startAs("veteran", {.with = "{'tolmi': 100, 'fatigue': 0}"});
  bool hasStarted = false;
  $work().startWork(*Master::getWorkInfoById(1)).then(reach<MyRoomScene>().get(), [&] {
    hasStarted = true;
  });
  until([&] { return hasStarted; });
  auto breakOff = make<Script>();
  bool hasPlayed = false;
  breakOff->sigComplete.add(breakOff.get(), [&] { hasPlayed = true; });
  ReserveScripts::push(breakOff);
  skip(24h);
  TransitSceneUtil::transitMyRoomScene();
  reach<MyRoomLoadingScene>();
  reach<MyRoomScene>();
  pass(1s);
  EXPECT_FALSE(hasPlayed);
  EXPECT_GT(player.number("tolmi"), 100);
  EXPECT_EQ(UserData::viewer()->tolmi, player.number("tolmi"));
}

TEST_F(HomeJourney, AScriptedRoomPlaysOrSaysWhyNotAndLeadsBack) {
  startAs("veteran");
  auto home = reach<MyRoomScene>();
  TransitSceneUtil::transitRunScriptScene("/script/cert/first_cert.tlk", "../outside");
  see("エラー");
  tap("OK");
  reach<MyRoomScene>();
  EXPECT_TRUE(GlobalTab::instance().enable());

  TransitSceneUtil::transitRunScriptScene("/script/cert/first_cert.tlk", "food_yakiimo");
  reach<RunScriptScene>();
  see("賞状だ");
  tapUntil("btnCamera");
  EXPECT_EQ(Director::runningScene().get(), home.get());
}

TEST_F(HomeJourney, FriendPointsAreExplainedOnceAboveTwoHundred) {
  startAs("novice", {.with = "{'friendPoint': 200}"});
  EXPECT_FALSE(ExplainUsingFriendPointPopup::isNecessaryShow());
  UserData::viewer()->friendPoint = 201;
  make<ExplainUsingFriendPointPopup>()->show();
  see("200以上たまりました");
  tap("OK");
  see("友情ポイントは最大");
  tap("OK");
  until([] { return !ExplainUsingFriendPointPopup::isNecessaryShow(); });
}

TEST_F(HomeJourney, ItsPictureFillsTheMarginsOfOtherScreens) {
  driver.resize({1408, 640});
  startAs("veteran");
  pass(1s);
  tap("btnShop");
  pass(0.5s);
  QImage picture = driver.picture();
  for (int x : {80, 130, 200}) EXPECT_GT(qGray(picture.pixel(x, 320)), 10) << x;
  tap("btnHome");
  auto home = reach<MyRoomScene>();
  tap("btnHome");
  pass(1s);
  EXPECT_EQ(Director::runningScene().get(), home.get());
}

TEST(HomeRules, AMinuteThatHasBegunCounts) {
  EXPECT_EQ(FushigiExpireContainer::restText(3'570'000), "1:00");
  EXPECT_EQ(FushigiExpireContainer::restText(3'840'001), "1:05");
}

}  // namespace
