/*
 * Plays the game from the outside through a Driver: a scene is opened by the mode in a URL, named
 * nodes are tapped, time is run on, and texts, positions and brightness are read back. start()
 * builds a new Main, and a test may call it again to act out a restart. sees() and reaches() poll
 * until a text or a scene turns up, so a test goes on as soon as the game is ready. The StandIn is
 * asked at the end which requests were made.
 */
#include "app/Main.h"
#include "model/FlagId.h"
#include "model/Master.h"
#include "model/UserData.h"
#include "platform/display/Filter.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "scenes/development/DemoScene.h"
#include "scenes/development/DevelopmentTools.h"
#include "scenes/development/PlayerScene.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "support/LinkTest.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/component/TmButton.h"

namespace {

/// The game with the screens for those who build it.
struct DevelopmentTest : testing::Test {
  Driver driver;
  StandIn standIn;

  DevelopmentTest() { DevelopmentTools::install(); }

  void start(const QString& scene) {
    // Clears away an earlier game, so that names looked up afterwards belong to the new one. The
    // test of the player's record starts twice.
    Stage::get().removeAllChildren();
    auto game = make<Main>();
    game->onInvoked({"pomul://?mode=" + scene});
    Stage::get().addChild(game);
    driver.run(0.3);
  }
  bool sees(const QString& text, double seconds = 30) {
    return driver.until([&] { return driver.shows(text); }, seconds);
  }
  template <class T>
  bool reaches(double seconds = 10) {
    return driver.until([] { return bool(Director::runningScene().as<T>()); }, seconds);
  }
  QString text(const QString& name) { return driver.get<Text>(name)->text(); }
  double runner() { return driver.get("chara")->x(); }
  /// How bright the middle of it is, from 0 to 255.
  int light(const QString& name) {
    QRectF place = driver.get(name)->boundsIn(Stage::get());
    // Leaves out 20 at the sides and 12 above and below, so that the edges do not count. The node
    // has to be larger than 40 by 24, or no area remains.
    QImage part = driver.picture().copy(place.adjusted(20, 12, -20, -12).toRect());
    // Smooth scaling to a single pixel averages the area, so a label inside it shifts the result a
    // little instead of deciding it.
    return qGray(part.scaled(1, 1, Qt::IgnoreAspectRatio, Qt::SmoothTransformation).pixel(0, 0));
  }
};

TEST_F(DevelopmentTest, ScreensArePushedPoppedAndReplacedAndACoveredOneStandsStill) {
  start("demo");
  driver.tap("btnPop");  // locked: there is nothing below
  driver.run(2);
  EXPECT_TRUE(driver.shows("お昼の原っぱ（1まい目）"));
  double before = runner();
  driver.tap("btnPush");
  ASSERT_TRUE(sees("夕がたの原っぱ（2まい目）", 1));
  // A minute under another scene must not count for the covered one: its text below still says 2
  // seconds, the time run before the push.
  driver.run(60);
  driver.tap("btnPop");
  ASSERT_TRUE(sees("お昼の原っぱ", 1));
  EXPECT_NEAR(runner(), before, 40);
  EXPECT_TRUE(driver.shows("ここに来て 2秒"));
  driver.run(1);
  EXPECT_GT(std::abs(runner() - before), 60);

  driver.tap("btnPush");
  driver.tap("btnReplace");
  EXPECT_TRUE(sees("お昼の原っぱ（1まい目）", 1));
  // A count of 0 tells a newly made scene from the first one, whose counter had already reached 2.
  EXPECT_TRUE(driver.shows("ここに来て 0秒"));
}

TEST_F(DevelopmentTest, ButtonsDarkenUnderTheFingerAndLockedOnesStayDark) {
  start("demo");
  int bright = light("btnWait");
  EXPECT_LT(light("btnLocked"), bright * 0.7);
  driver.press(driver.get("btnWait")->boundsIn(Stage::get()).center());
  EXPECT_LT(light("btnWait"), bright * 0.9);
  // The finger leaves the button before it is lifted, so this is no tap. A tap on btnWait would
  // start the slow call and darken the whole screen.
  driver.moveTo({400, 250});
  driver.release();
  driver.run(0.1);
  EXPECT_EQ(light("btnWait"), bright);
}

TEST_F(DevelopmentTest, TheNavigationBarLeadsBetweenPlacesAndMakesRoomForABanner) {
  UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  start("demo");
  double home = driver.get("btnHome")->y();
  driver.tap("btnBanner");
  driver.run(0.1);
  EXPECT_NE(driver.get("btnHome")->y(), home);
  // The first pair fixes the type of the list, and the braced ones after it are converted to that
  // type.
  for (auto [button, title] : {std::pair("btnShop", "クラゲ空港"), {"btnFriend", "ともだち"}}) {
    driver.tap(button);
    driver.run(0.1);
    EXPECT_TRUE(driver.shows(title));
    EXPECT_EQ(driver.get("btnHome")->y(), home) << "these places have no banner";
  }
  driver.tap("btnEtc");
  ASSERT_TRUE(reaches<EtcScene>(1));
  driver.run(0.1);
  driver.tap("btnHome");
  EXPECT_TRUE(reaches<MyRoomLoadingScene>(1));
}

TEST_F(DevelopmentTest, ASlowCallDarkensTheScreen) {
  start("demo");
  int bright = light("day");
  driver.tap("btnWait");
  driver.run(1);
  EXPECT_TRUE(LoadingIconWithDark::isShowing());
  EXPECT_LT(light("day"), bright * 0.8);
  // While the call is under way a tap on btnPush must do nothing, so the first scene is still the
  // one shown.
  driver.tap("btnPush");
  EXPECT_TRUE(driver.shows("1まい目"));
  EXPECT_TRUE(sees("おわりました", 5));
  driver.run(0.5);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
}

TEST_F(DevelopmentTest, EscapeAsksAndAReturnAfterHalfAnHourBeginsAnew) {
  start("demo");
  driver.key(Qt::Key_Escape);
  ASSERT_TRUE(sees("アプリを終了しますか？", 1));
  driver.settle();
  driver.tap("キャンセル");
  driver.settle();
  EXPECT_FALSE(driver.shows("アプリを終了しますか？"));

  auto leaveAndReturn = [this] {
    driver.setActive(false);
    driver.run(5);
    driver.setActive(true);
    driver.run(0.1);
  };
  // With the banner up, the layout is shifted before the game begins anew, which gives the check
  // for a zero offset at the end something to prove.
  driver.tap("btnBanner");
  leaveAndReturn();
  EXPECT_TRUE(Director::runningScene().as<DemoScene>());
  // The absence is the same 5 seconds both times. What btnClock does makes the difference between
  // staying in DemoScene and booting again.
  driver.tap("btnClock");
  leaveAndReturn();
  EXPECT_TRUE(reaches<BootLoadingScene>(1));
  EXPECT_EQ(Director::offset().y(), 0);
}

TEST_F(DevelopmentTest, ThePlayersRecordChangesAndIsThereAfterARestart) {
  start("player");
  // Looks the button up at each poll, so the same lambda also serves the second game.
  auto isLoaded = [this] { return driver.get<TmButton>("btnFeed")->isEnabled(); };
  ASSERT_TRUE(driver.until(isLoaded));
  driver.settle();
  EXPECT_EQ(text("hungryText"), "15 / 100");
  EXPECT_TRUE(driver.shows("レベル 1"));
  driver.tap("btnFeed");
  EXPECT_TRUE(driver.until([this] { return text("hungryText") == "45 / 100"; }));
  driver.settle();
  driver.tap("btnStroke");
  EXPECT_TRUE(sees("レベル 2"));

  driver.settle();
  driver.tap("keyword");
  driver.run(0.5);
  driver.type("おにぎり");
  driver.tap("btnOk");
  ASSERT_TRUE(sees("見つかりました"));
  driver.settle();
  EXPECT_TRUE(driver.shows("おにぎり"));

  standIn.behave();
  start("gallery");
  driver.tap("プレイヤー");
  driver.run(0.1);
  ASSERT_TRUE(driver.until(isLoaded));
  EXPECT_EQ(text("hungryText"), "45 / 100");
  EXPECT_TRUE(driver.shows("レベル 2"));
  EXPECT_EQ(standIn.seen("tamvelo/master GET"), 1);
  const Versions& now = *Master::versions();
  for (auto [table, version] :
       {std::pair("miniMaster", now.miniMasterVersion), {"itemInfo2", now.itemInfoVersion}}) {
    // Builds the request for one table at the version now in use, such as "tamvelo/master GET
    // miniMaster/" and the number. The restart may ask for the master once but must not load these
    // tables.
    QString call = QStringLiteral("tamvelo/master GET %1/%2").arg(table).arg(version);
    EXPECT_EQ(standIn.seen(call), 0) << table;
  }
}

}  // namespace
