#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"
#include "zel/core/TopBanner.h"
#include "zel/core/ZelRootSprite.h"

namespace {

using Place = GlobalTabGame::Place;

struct Game : GlobalTabGame {
  bool completeAll() const override { return done; }
  bool isAt(Place place) const override { return place == at; }
  void go(Place place) override { told << "go" + QString::number(int(place)); }
  bool hasStrokePower() const override { return power; }
  void showAlert(const QString&, const QString& message) override { told << message.left(4); }
  bool isMakeItemEnd() const override { return made; }
  bool isFreeTravel() const override { return true; }

  bool done = false, power = false, made = true;
  Place at = Place::Home;
  QStringList told;
};

class GlobalTabRoot : public ZelRootSprite {
  void start() override {
    NavigationBar::setSource([] { return &GlobalTab::instance(); });
    Director::run(make<Scene>());
  }
};

struct GlobalTabTest : testing::Test {
  GlobalTabTest() {
    GlobalTab::setGame(game);
    Stage::get().addChild(make<GlobalTabRoot>());
  }
  QString tap(const QString& name) {
    driver.tap(name);
    return std::exchange(game->told, {}).join(" ");
  }
  GlobalTab& tab() { return GlobalTab::instance(); }

  Driver driver;
  std::shared_ptr<Game> game = std::make_shared<Game>();
};

TEST_F(GlobalTabTest, LeadsToWhatThePlayerHasReached) {
  EXPECT_EQ(tab().x(), 854);
  EXPECT_EQ(tap("btnHome"), "");  // there already
  EXPECT_EQ(tap("btnShop"), "go1");
  EXPECT_EQ(tap("btnFriend") + tap("btnEtc"), "");
  game->done = true;
  game->at = Place::Shop;
  tab().refreshEnabled();
  EXPECT_EQ(tap("btnFriend") + tap("btnEtc") + tap("btnShop"), "go2go4");
  EXPECT_EQ(tap("btnHome"), "go0");
  EXPECT_TRUE(tab().disableEndark);  // bright until the next scene
  Director::replaceScene(make<Scene>());
  driver.run(0.1);
  EXPECT_FALSE(tab().disableEndark);
  EXPECT_EQ(tap("btnNademawari"), "なでパワ");
  game->power = true;
  EXPECT_EQ(tap("btnNademawari"), "go3");
}

TEST_F(GlobalTabTest, ADisabledBarIsDarkAndKeepsStill) {
  int bright = tab().numChildren();
  tab().setEnable(false);
  EXPECT_EQ(tab().numChildren(), bright + 1);
  EXPECT_EQ(tap("btnShop"), "");
  tab().forcedEnableFalse = true;
  tab().setEnable(true);
  tab().refreshTouchArea();
  EXPECT_EQ(tap("btnShop"), "");
  tab().forcedEnableFalse = false;
  tab().setEnable(true);
  EXPECT_EQ(tab().numChildren(), bright);
  EXPECT_EQ(tap("btnShop"), "go1");
  tab().setVisible(false);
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
    TopBanner::show(it.height);
    EXPECT_NEAR(tab().btnHome->y() - home, it.homeMoves, 0.001) << it.height;
    EXPECT_NEAR(tab().btnEtc->y() - etc, it.etcMoves, 0.001) << it.height;
    EXPECT_NEAR(tab().btnEtc->scaleX(), it.scale, 0.001) << it.height;
    EXPECT_EQ(tap("btnShop"), "go1");
    EXPECT_LE(tab().btnEtc->boundsIn(Stage::get()).bottom(), 640) << it.height;
  }
  TopBanner::hide();
  EXPECT_EQ(tab().btnEtc->y(), etc);
}

TEST_F(GlobalTabTest, OneBalloonTellsTheMostImportantNews) {
  tab().refreshBalloon();
  EXPECT_TRUE(driver.find("BaloonComplete"));
  game->made = false;
  tab().refreshBalloon();
  EXPECT_FALSE(driver.find("BaloonComplete"));
  EXPECT_TRUE(driver.find("BaloonFreeTravel"));
}

}  // namespace
