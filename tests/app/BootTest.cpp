#include "app/Main.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/player/TutorialStatus.h"
#include "model/AppVersion.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/PerRun.h"
#include "platform/device/Device.h"
#include "platform/display/Quality.h"
#include "platform/net/Servers.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/title/BootErrorScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "support/FixedBanner.h"
#include "support/LinkTest.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/core/GlobalErrorUtil.h"

namespace {

/// The whole game against a server of its own.
struct BootTest : testing::Test {
  // Members are built in this order and destroyed in reverse, so the driver is there before the
  // server and outlives it.
  Driver driver;
  StandIn standIn;

  // One launch. The stage is emptied first, so that no earlier game stands beside the new one, and
  // a link is handed over before the game goes on the stage, so it is known by then.
  Ref<Main> start(const QString& link = {}) {
    beginNextRun();
    Stage::get().removeAllChildren();
    auto game = make<Main>();
    if (!link.isEmpty()) game->onInvoked({link});
    Stage::get().addChild(game);
    return game;
  }
  bool sees(const QString& text, double seconds = 30) {
    return driver.until([&] { return driver.shows(text); }, seconds);
  }
  // Only the running scene counts: a T that lies under a pushed scene is not reached.
  template <class T>
  bool reaches(double seconds = 30) {
    return driver.until([] { return bool(Director::runningScene().as<T>()); }, seconds);
  }
  /// As a player who has been here before.
  void startAgain(const QString& link = {}) {
    // These four lines clear away what would stand before the title: the terms, the notice about
    // ads, and the news, which counts as shown because its last date is today.
    TutorialStatus::setAgreedTermsOfService(true);
    ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_AD, true);
    ClientConfig::instance().showInfoOnceADay = true;
    ClientStatus::instance().lastShowInfoDate = Clock::date();
    start(link);
    // A link may lead past the title, so the caller checks for himself where it ended.
    if (!link.isEmpty()) return;
    // The first call in a test meets this button, declines the invitation and launches once more.
    // A later call waits 3 seconds in vain for it and goes on below.
    if (sees("すぐにはじめる", 3)) {
      driver.tap("btnStartSoon");
      driver.settle();
      driver.tap("btnNo");
      ASSERT_TRUE(reaches<MyRoomScene>());
      start();
    }
    // A failed ASSERT leaves only this function; the test that called it runs on.
    ASSERT_TRUE(sees("はじめる"));
  }
};

TEST_F(BootTest, ANewPlayerAcceptsTheTermsAndIsAskedOnce) {
  start();
  ASSERT_TRUE(sees("利用規約のご確認", 2));
  driver.run(3);  // the record has come, but nobody gets past the terms
  EXPECT_TRUE(driver.shows("100%"));
  driver.tap("btnDeny");
  driver.settle();
  EXPECT_TRUE(driver.shows("同意して頂く必要があります"));
  driver.tap("OK");
  driver.settle();
  // Refusing has left the terms open, so they can still be read, closed and accepted.
  driver.tap("btnShow");
  driver.settle();
  driver.tap("closeBtn");
  driver.run(0.1);
  EXPECT_FALSE(driver.find("closeBtn"));
  driver.tap("btnAccept");
  ASSERT_TRUE(sees("すぐにはじめる"));
  driver.tap("btnStartSoon");
  ASSERT_TRUE(sees("招待を受ける"));

  // An empty field and an unknown ID each bring a message and leave the question open, so btnNo
  // can still answer it.
  driver.tap("btnYes");
  driver.settle();
  EXPECT_TRUE(driver.shows("ユーザーIDを入力してください"));
  driver.tap("OK");
  driver.settle();
  driver.get<StageTextField>("userId")->setText("nobody");
  driver.tap("btnYes");
  EXPECT_TRUE(sees("入力したIDのユーザーは存在しません"));
  driver.settle();
  driver.tap("OK");
  driver.settle();
  driver.tap("btnNo");
  ASSERT_TRUE(reaches<MyRoomScene>());

  // The second launch must come to the title without another tap on btnAccept or btnStartSoon.
  start();
  ASSERT_TRUE(driver.until([] { return InfomationWindow::isShowing(); }, 3));
  driver.settle();
  driver.tap("btnClose");
  ASSERT_TRUE(sees("はじめる"));
  EXPECT_TRUE(sees("ゲストユーザーID: " + UserData::viewer()->id));
  driver.run(1);  // the page slides away
  driver.tap("btnStartApp");
  EXPECT_TRUE(reaches<MyRoomScene>());
}

TEST_F(BootTest, OnAnIPhoneNobodyIsAskedWhoInvitedHim) {
  // Set before the start, which goes by the system: after two taps the room is there, and the
  // invitation counts as done though nobody was asked.
  Device::set({.system = "iPhone OS 17.0 iPhone14,5"});
  start();
  for (const char* next : {"btnAccept", "btnStartSoon"}) {
    ASSERT_TRUE(driver.until([&] { return bool(driver.find(next)); }));
    driver.run(0.1);
    driver.tap(next);
  }
  EXPECT_TRUE(reaches<MyRoomScene>());
  EXPECT_TRUE(TutorialStatus::doneInputInvite());
}

TEST_F(BootTest, WithoutAServerItTriesTwiceAndSaysSo) {
  driver.resize({1408, 640});  // with room for the navigation bar
  standIn.stop();
  start();
  // Twice the usual wait, since the tries must fail before the scene comes.
  ASSERT_TRUE(reaches<BootErrorScene>(60));
  EXPECT_FALSE(GlobalTab::instance().enable());
  EXPECT_EQ(*BootLoadingScene::retryCnt, 2);
  EXPECT_TRUE(sees("通信エラーが発生しました"));
  driver.settle();
  driver.tap("OK");
  driver.settle();
  auto scene = Director::getScene<BootErrorScene>();
  EXPECT_TRUE(scene->errorDetail().contains("\n,os=etc,device=unknown,percent="));
  driver.tap("btnMenu");
  EXPECT_TRUE(reaches<EtcScene>());
  driver.run(0.1);
  driver.tap("closeBtn");
  // Closing the menu leads back to the error scene, and `scene` is still held from before.
  ASSERT_TRUE(reaches<BootErrorScene>());
  driver.tap("btnCopy");
  EXPECT_TRUE(Device::clipboard().startsWith("くおるびID:000000000\n\n"));

  // A restart is refused while updateTime() is below 10. How far it has come depends on the steps
  // above, so the refusal is checked only if it is still due; the run of 11 below passes the limit
  // either way.
  if (scene->updateTime() < 10) {
    driver.tap("btnRestart");
    driver.settle();
    EXPECT_TRUE(driver.shows("再スタートできません"));
    driver.tap("OK");
  }
  driver.run(11);
  standIn.start();
  driver.tap("btnRestart");
  ASSERT_TRUE(reaches<BootLoadingScene>());
  // A restart by hand sets the count back from 2 to 0.
  EXPECT_EQ(*BootLoadingScene::retryCnt, 0);
  EXPECT_TRUE(sees("100%"));
}

/// It refuses all calls, or answers none.
TEST_F(BootTest, WhoRestartsForTenMinutesLetsTheServerComeUp) {
  for (bool isSilent : {false, true}) {
    SCOPED_TRACE(isSilent);
    standIn.behave();
    isSilent ? standIn.slow(1000) : standIn.fail(503);
    start();
    // The clock counts in milliseconds, so 600'000 are ten minutes. The loop has no condition of
    // its own and ends at the break.
    for (double end = Clock::now() + 600'000;;) {
      ASSERT_TRUE(reaches<BootErrorScene>(150));
      driver.settle();
      driver.tap("OK");
      driver.run(10);
      // Leaves while the error scene is open, so that btnRestart is there for the last try below.
      if (Clock::now() > end) break;
      driver.tap("btnRestart");
      ASSERT_TRUE(reaches<BootLoadingScene>());
    }
    // Fewer than 100 calls in 600 seconds means more than 6 seconds between them on average.
    EXPECT_LT(standIn.seenCalls(), 100);
    standIn.behave();
    driver.tap("btnRestart");
    EXPECT_TRUE(sees("100%"));
  }
}

TEST_F(BootTest, WhoOpensItAgainForTenMinutesLetsItComeUpToo) {
  for (bool isSilent : {false, true}) {
    SCOPED_TRACE(isSilent);
    standIn.behave();
    start();
    ASSERT_TRUE(sees("100%"));
    standIn.behave();
    isSilent ? standIn.slow(1000) : standIn.fail(503);
    // Sixty launches of 10 seconds each make the ten minutes.
    for (int launches = 0; launches < 60; ++launches) {
      start();
      driver.run(10);
    }
    EXPECT_LT(standIn.seenCalls(), 100);
  }
  standIn.behave();
  start();
  EXPECT_TRUE(sees("100%"));
}

TEST_F(BootTest, ALockedLoginIsToldAndTriedAgain) {
  Servers::set(qEnvironmentVariable("POMUL_SERVER"));  // its own would say who played last
  start();
  ASSERT_TRUE(sees("100%"));
  driver.settle();
  QString id = Quorbi::current()->config()->user->id;
  // Another text in the key's file stands for a key that can't be had now. The real bytes are kept
  // in `key` to be put back.
  File keyFile = Files::documents("secret/key");
  QByteArray key = *keyFile.read();
  ASSERT_TRUE(keyFile.write("in the system's secret store"));
  start();
  ASSERT_TRUE(sees("ロックを解除してから"));
  driver.settle();
  driver.tap("OK");

  ASSERT_TRUE(keyFile.write(key));
  // Past the ten seconds in which a restart is refused.
  driver.run(11);
  driver.tap("btnRestart");
  ASSERT_TRUE(sees("100%"));
  // The same id shows that the failed launch did not replace the login.
  EXPECT_EQ(Quorbi::current()->config()->user->id, id);

  // Who has lost the key for good can do without.
  ASSERT_TRUE(keyFile.write("in the system's secret store"));
  start();
  ASSERT_TRUE(sees("ロックを解除してから"));
  // Goes from the message through the menu to deleting all data, confirms it, and closes the menu
  // to get back to btnRestart. Each step settles first, so that the next button is in place.
  for (const char* button : {"OK", "btnMenu", "全データ削除", "はい", "削除する", "OK", "closeBtn"}) {
    driver.settle();
    driver.tap(button);
  }
  driver.run(11);
  driver.tap("btnRestart");
  ASSERT_TRUE(sees("100%"));
  driver.settle();
  // With the old data gone, the start has made a new user.
  EXPECT_NE(Quorbi::current()->config()->user->id, id);
}

TEST_F(BootTest, AFailureUnderAnotherScreenWaits) {
  standIn.hang("userData getSelf");
  start();
  ASSERT_TRUE(reaches<BootLoadingScene>());
  driver.run(1);
  Director::pushScene(make<EtcScene>());
  driver.run(0.2);
  // The hanging call now fails while the other scene lies on top. That scene must still be there a
  // minute later, and the error may show only after the pop.
  standIn.stop();
  driver.run(60);
  EXPECT_TRUE(Director::runningScene().as<EtcScene>());
  Director::popScene();
  EXPECT_TRUE(reaches<BootErrorScene>(1));
}

TEST_F(BootTest, TakesTooLong) {
  // Below the 30 seconds that reaches() waits by default.
  BootLoadingScene::timeoutSec = 20;
  standIn.hang("userData getSelf");
  start();
  ASSERT_TRUE(reaches<BootLoadingScene>());
  // As the title's news do. The page neither opens late nor keeps the buttons from him.
  TransitSceneUtil::whenAllowed([] { ADD_FAILURE(); });
  ASSERT_TRUE(reaches<BootErrorScene>());
  EXPECT_TRUE(Director::getScene<BootErrorScene>()->errorDetail().startsWith(
      "通信状態が悪いため、タイムアウトしました。,os=etc"));
  driver.settle();
  driver.tap("OK");
  driver.settle();
  driver.tap("btnCopy");
  EXPECT_TRUE(Device::clipboard().contains("タイムアウト"));
}

TEST_F(BootTest, AnOldVersionNeverReachesTheTitle) {
  TutorialStatus::setAgreedTermsOfService(true);
  AppVersion::versionNumber = -1;
  start();
  ASSERT_TRUE(sees("アプリのアップデートが必要です。Playストアで"));
  driver.settle();
  driver.tap("OK");
  // Time enough for the title to appear, if it were going to.
  driver.run(20);
  EXPECT_EQ(Device::lastAddress(), Quorbi::webUrl() + "s/Tamvelo");
  EXPECT_FALSE(driver.shows("はじめる"));
}

TEST_F(BootTest, AnAdThatCantBeHadHoldsNothingUp) {
  TutorialStatus::setAgreedTermsOfService(true);
  // An end date of yesterday has passed, so the ad is due and its notice comes.
  ClientConfig::instance().hideAppOpenAdExpire = Clock::date().addDays(-1);
  start();
  ASSERT_TRUE(sees("広告についてのお知らせ"));
  driver.tap("btnOk");
  EXPECT_TRUE(driver.until([] { return InfomationWindow::isShowing(); }, 5));
}

TEST_F(BootTest, TheTitleMakesRoomForABannerOnce) {
  AdBannerManager::ENABLE_AD = false;
  startAgain();
  double menu = driver.get("btnMenu")->y(), logo = driver.get("logo")->y();
  // The second round would show a shift that adds up. A banner 120 high moves the menu up and the
  // logo down by half of that, 60.
  for (int i = 0; i < 2; ++i) {
    FixedBanner::put({0, 0, 960, 120});
    EXPECT_EQ(driver.get("btnMenu")->y(), menu - 60);
    EXPECT_EQ(driver.get("logo")->y(), logo + 60);
    FixedBanner::remove();
    EXPECT_EQ(driver.get("logo")->y(), logo);
  }
}

TEST_F(BootTest, TheBackKeyAsksOnceAndTakesItBack) {
  startAgain();
  // The first press opens the question, the second closes it, the third opens it again.
  for (bool asks : {true, false, true}) {
    driver.key(Qt::Key_Escape);
    driver.run(1);
    EXPECT_EQ(driver.shows("アプリを終了しますか？"), asks);
  }
}

TEST_F(BootTest, LinksLeadPastTheTitle) {
  startAgain();
  QString own = UserData::viewer()->id;
  // A link to one's own room is dropped and the title comes as usual.
  startAgain("pomul://?roomId=" + own);
  EXPECT_TRUE(sees("はじめる"));
  EXPECT_TRUE(TransitSceneUtil::directRoomAccessId.isEmpty());
  // One would climb out of a path, the other holds an encoded line break; neither is taken as an
  // id.
  for (const char* bad : {"../x", "other%0A"}) {
    startAgain(QString("pomul://?roomId=") + bad);
    EXPECT_TRUE(sees("はじめる")) << bad;
  }
  startAgain("pomul://?roomId=other");
  EXPECT_TRUE(reaches<MyRoomScene>());
}

TEST_F(BootTest, BeginsAnewAfterHalfAnHourAway) {
  startAgain();
  driver.settle();
  driver.tap("btnStartApp");
  ASSERT_TRUE(reaches<MyRoomScene>());
  driver.setActive(false);
  // Neither absence reaches 1800 seconds, but 1000 + 900 = 1900 does. The second in front between
  // them does not start the count again.
  driver.run(1000);
  driver.setActive(true);
  driver.run(1);
  EXPECT_TRUE(Director::runningScene().as<MyRoomScene>());
  driver.setActive(false);
  driver.run(900);
  driver.setActive(true);
  EXPECT_TRUE(reaches<BootLoadingScene>(1));
}

TEST_F(BootTest, TheStartTiesSettingsAndReportsToTheGame) {
  ClientConfig::instance().stageQuality = "low";
  start();
  EXPECT_EQ(RenderQuality::current(), Quality::Low);
  auto owner = make<UserData>();
  owner->id = "aoi";
  // Set after the start, so the report must look up the owner when it is made.
  OwnerDataLocator::set(owner);
  EXPECT_EQ(GlobalErrorUtil::createLogObject({})["ownerId"].toString(), "aoi");
}

TEST_F(BootTest, AnErrorInTheLastStepsEndsInTheErrorScene) {
  standIn.hold();
  start();
  ASSERT_TRUE(reaches<BootLoadingScene>());
  // Covers the loading scene, so that the answers arrive but the last steps wait. Taking the
  // versions away before the pop makes those steps fail.
  Director::pushScene(make<Scene>());
  driver.run(0.1);
  standIn.release();
  driver.run(1);
  Master::set(Ref<Versions>());  // which the next step reads
  Director::popScene();
  ASSERT_TRUE(reaches<BootErrorScene>(1));
  EXPECT_TRUE(Director::getScene<BootErrorScene>()->errorDetail().contains("起動の準備中"));
}

}  // namespace
