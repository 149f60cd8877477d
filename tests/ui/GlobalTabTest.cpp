/*
 * Taps the buttons of the global side bar and checks which screen opens, depending on the player's
 * progress, on whether the bar is enabled and on the room a banner leaves. The bar is a single
 * shared instance, so the fixture brings it into a known state before each test. Since tap()
 * reports the title of a newly opened screen or nothing, one comparison covers both a button that
 * leads somewhere and one that is locked.
 */
#include "helper/player/TutorialStatus.h"
#include "platform/text/Text.h"
#include "support/FixedBanner.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "ui/GlobalTab.h"

namespace {

struct GlobalTabTest : ScreenTest {
  GlobalTabTest() {
    startServices();  // for the screens that its buttons open
    ClientStatus::instance().flags[ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_WORK] = true;
    // Comes after the flag is set, as the bar works out from the player's state what to enable.
    tab().refreshEnabled();
  }
  /// The title of the screen that the button opens; empty when the same one stays.
  QString tap(const QString& name) {
    Ref<Scene> before = Director::runningScene();
    driver.tap(name);
    driver.run(0.1);
    // The shop has no title to read, so it is recognised by its castle button.
    if (Director::runningScene() == before) return {};
    return driver.find("btnCastle") ? "おみせ" : driver.get<Text>("tfTitle")->text();
  }
  GlobalTab& tab() { return GlobalTab::instance(); }

  StandIn standIn;
  World world;
};

TEST_F(GlobalTabTest, LeadsToWhatThePlayerHasReached) {
  EXPECT_EQ(tab().x(), 854);
  EXPECT_EQ(tap("btnShop"), "おみせ");
  EXPECT_EQ(tap("btnShop"), "");  // there already
  // The flag set in the fixture opens the shop but not yet these three.
  for (auto locked : {"btnFriend", "btnNademawari", "btnEtc"}) EXPECT_EQ(tap(locked), "") << locked;
  auto player = World::player("{'level':3,'strokePower':0}");
  player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  tab().refreshEnabled();
  EXPECT_EQ(tap("btnFriend"), "ともだち");
  EXPECT_EQ(tap("btnFriend"), "");
  EXPECT_EQ(tap("btnEtc"), "そのほか");
  // The button now reacts, but with no stroke power it answers with a message on the same scene,
  // hence the empty title.
  EXPECT_EQ(tap("btnNademawari"), "");
  driver.settle();
  EXPECT_TRUE(driver.shows("なでパワーがたりません。"));
  driver.tap("OK");
  driver.settle();
  // The extra power alone is enough to get past that message; strokePower stays 0.
  player->strokePowerEx = 1;
  StandIn server;
  startServices();
  tap("btnNademawari");
  // It looks for somebody, but nobody is signed in here.
  Playing::tap("OK");
  see("他ユーザーのデータ取得に失敗しました");
}

TEST_F(GlobalTabTest, StaysBrightUntilTheNextScene) {
  // The darkening is one additional child of the bar, so counting children tells whether it is
  // dark.
  int bright = tab().numChildren();
  tab().disableEndarkAtOnce();
  tab().setEnable(false);
  EXPECT_EQ(tab().numChildren(), bright);
  Director::replaceScene(make<Scene>());
  driver.run(0.1);
  // The exception holds only until the scene changes; afterwards disabling darkens the bar again.
  EXPECT_FALSE(tab().disableEndark);
}

TEST_F(GlobalTabTest, ADisabledBarIsDarkAndKeepsStill) {
  int bright = tab().numChildren();
  EXPECT_EQ(make<GlobalTab>()->numChildren(), bright + 1);  // nothing has enabled it yet
  tab().setEnable(false);
  EXPECT_EQ(tab().numChildren(), bright + 1);
  EXPECT_EQ(tap("btnShop"), "");
  // While this is set, neither setEnable(true) nor a new measure of the touch area may bring the
  // buttons back.
  tab().forcedEnableFalse = true;
  tab().setEnable(true);
  tab().refreshTouchArea();
  EXPECT_EQ(tap("btnShop"), "");
  tab().forcedEnableFalse = false;
  tab().setEnable(true);
  EXPECT_EQ(tab().numChildren(), bright);
  settle();
  EXPECT_EQ(tap("btnShop"), "おみせ");
  tab().setVisible(false);
  // The point lies on the bar, whose left edge is at 854. Hiding takes its touch area away and
  // showing restores it, with no refresh in between.
  EXPECT_FALSE(TouchManager::areaAt({907, 180}));
  tab().setVisible(true);
  EXPECT_TRUE(TouchManager::areaAt({907, 180}));
}

TEST_F(GlobalTabTest, MakesRoomForABanner) {
  struct {
    double height, homeMoves, etcMoves, scale;
  } cases[] = {// Half of the banner is left to it, as the whole game moves by the other half.
               {40, -3 + 20, -35 + 20, 1},
               {70, 5 - 12.42 + 35, 5 - 62.1 + 35, 0.975},
               {0, 4, 0, 1}};
  double home = tab().btnHome->y(), etc = tab().btnEtc->y();
  for (auto& it : cases) {
    FixedBanner::put({0, 0, 960, it.height});
    EXPECT_NEAR(tab().btnHome->y() - home, it.homeMoves, 0.001) << it.height;
    EXPECT_NEAR(tab().btnEtc->y() - etc, it.etcMoves, 0.001) << it.height;
    EXPECT_NEAR(tab().btnEtc->scaleX(), it.scale, 0.001) << it.height;
    EXPECT_EQ(tap("btnShop"), "おみせ");
    // Leaves the shop, as a tap on its button there would open nothing in the next round.
    Director::replaceScene(make<Scene>());
    driver.run(0.1);
    EXPECT_LE(tab().btnEtc->boundsIn(Stage::get()).bottom(), 640) << it.height;
  }
  FixedBanner::remove();
  EXPECT_EQ(tab().btnEtc->y(), etc);
}

TEST_F(GlobalTabTest, TheNarrowBarHoldsItsButtons) {
  tab().shorten();
  QRectF bar = tab().bgFill->bounds(), button = tab().btnShop->bounds();
  EXPECT_NEAR(bar.width(), 84, 0.01);
  EXPECT_NEAR(button.center().x(), bar.center().x(), 2);
  EXPECT_EQ(tap("btnShop"), "おみせ");
}

TEST_F(GlobalTabTest, OneBalloonTellsTheMostImportantNews) {
  auto player = World::player("{'id':'1','enableFreeTravel':true}");
  // An end date equal to the present already counts as finished. Free travel is on as well, but
  // its balloon has to wait until the item is gone.
  player->makeItem = {.recipeId = 5, .endDate = World::now};
  tab().refreshBalloon();
  EXPECT_TRUE(driver.find("BaloonComplete"));
  player->makeItem = {};
  tab().refreshBalloon();
  EXPECT_FALSE(driver.find("BaloonComplete"));
  EXPECT_TRUE(driver.find("BaloonFreeTravel"));
}

}  // namespace
