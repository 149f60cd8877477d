/*
 * Checks how the stage, the scenes, the navigation bar and the side wings fit screens of many
 * shapes. Screen pixels become stage units, 640 high, with the 960 wide base in the middle, so x
 * below 0 or above 960 is margin. The wings fill the margins beside a scene with a darkened
 * picture of what a wide scene drew there; captureWings() is called while that scene runs, before
 * a narrower one is pushed. The tests read colours from the drawn picture and places from the
 * touch areas, after running the driver or resizing its window.
 */
#include <gtest/gtest.h>

#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/core/NavigationBar.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct Bar : Container, NavigationBar {
  Node& view() override { return *this; }
  void initializePosition() override { setX(ScreenResolutionUtil::globalTabX()); }
  void initialize() override {}
  void refreshTouchArea() override { ++refreshed; }
  bool enable() const override { return enabled; }
  void setEnable(bool enable) override { enabled = enable; }

  int refreshed = 0;
  bool enabled = true;
};

/// Draws into the margins, and leaves its picture there for others.
class Wide : public Scene {
 public:
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override {
    auto wall = addChild(make<Shape>());
    // Spans -168 to 1128, the full 1296 units of the widest stage below, blue up to 432 and orange
    // beyond, so the two sides can be told apart.
    wall->fill(0x8EE1FF).rect(-168, 0, 600, 640).fill(0xFFB060).rect(432, 0, 696, 640);
  }
};
class Plain : public Scene {
 public:
  bool keepsBar = true;
  bool globalTabVisibleOnNarrowScreen() const override { return keepsBar; }

 protected:
  void initialize() override { addChild(make<Shape>())->fill(0xFFF4DC).rect(0, 0, 854, 640); }
};
class Middle : public Plain {
 public:
  Middle() { keepsBar = false; }
};
class Barless : public Middle {
 public:
  bool globalTabInvisible() const override { return true; }
};
class ScreenRoot : public ZelRootSprite {
  void start() override { Director::run(make<Wide>()); }
};

TEST(ScreenGeometry, OnManyDevices) {
  // 1920 x 1080 gives 1920 * 640 / 1080 = 1137.78 units, and half of what exceeds 960 lies on each
  // side. Widths stay between 853.33 and 1296. The main rect leaves 106 at the right for the bar
  // but is at least 854 wide; barX is its right edge, and the screen is narrow when it is under
  // 960.
  struct {
    QSize pixels;
    const char* system;
    QRectF stage, main;
    // 168 less the left margin, rounded down: for 1920 x 1080 that is 168 - 88.89 = 79.11, so 79,
    // and 0 once the margin is 168.
    int scroll;  // how far the room moves to each side
    bool narrow;
    double barX, sceneX;
  } cases[] = {
      {{1920, 1080},
       "",
       {-88.89, 0, 1137.78, 640},
       {-88.89, 0, 1031.78, 640},
       79,
       false,
       942.89,
       -53},
      {{900, 1000}, "", {0, 0, 853.33, 640}, {0, 0, 854, 640}, 168, true, 854, 0},
      {{1080, 1920},
       "iPhone8,1",
       {-88.89, 0, 1137.78, 640},
       {-88.89, 0, 1031.78, 640},
       79,
       false,
       942.89,
       -53},
      {{2048, 1536}, "", {0, 0, 853.33, 640}, {0, 0, 854, 640}, 168, true, 854, 0},
      {{1280, 800}, "", {-32, 0, 1024, 640}, {-32, 0, 918, 640}, 136, true, 886, 0},
      {{2600, 1080}, "", {-168, 0, 1296, 640}, {-168, 0, 1190, 640}, 0, false, 1022, -53},
      {{1066, 640}, "", {-53, 0, 1066, 640}, {-53, 0, 960, 640}, 115, false, 907, -53},
      {{2436, 1125},
       "iPhone10,3",
       {-137.81, 0, 1235.63, 640},
       {-137.81, 0, 1129.63, 640},
       30,
       false,
       991.81,
       -53},
      // The phone's window on a computer, made narrower.
      {{960, 640}, "iPhone10,3", {0, 0, 960, 640}, {0, 0, 854, 640}, 168, true, 854, 0},
  };
  Middle scene;
  for (auto& test : cases) {
    Device::set({.system = test.system});
    Stage::get().setScreen({test.pixels});
    auto near = [&](const QRectF& got, const QRectF& wanted) {
      EXPECT_NEAR(got.x(), wanted.x(), 0.01) << test.pixels.width();
      EXPECT_NEAR(got.width(), wanted.width(), 0.01) << test.pixels.width();
    };
    near(ScreenResolutionUtil::getStageScreenRect(), test.stage);
    near(ScreenResolutionUtil::getMainScreenRect(), test.main);
    EXPECT_EQ(ScreenResolutionUtil::maxRoomX(), test.scroll);
    EXPECT_EQ(ScreenResolutionUtil::minRoomX(), -test.scroll);
    EXPECT_EQ(ScreenResolutionUtil::enableScroll(), test.scroll > 0);
    EXPECT_EQ(ScreenResolutionUtil::isNarrowScreen(), test.narrow) << test.pixels.width();
    EXPECT_NEAR(ScreenResolutionUtil::globalTabX(), test.barX, 0.01);
    EXPECT_EQ(ScreenResolutionUtil::getSceneX(scene), test.sceneX);
  }
}

TEST(SideWings, FillTheMarginsWithTheLastWideScene) {
  Driver driver({.screen = {1408, 640}, .device = {}});  // 1296 units, black beyond
  auto bar = make<Bar>();
  NavigationBar::setSource([&] { return bar.get(); });
  Stage::get().addChild(make<ScreenRoot>());
  driver.run(0.1);
  auto window = Director::topLayerSprite()->addChild(make<Shape>());
  window->fill(0x000000).rect(-168, 0, 1296, 640);  // isn't on the picture
  Director::captureWings();
  window->removeFromParent();
  // The picture is 1408 wide and the stage 1296, so 56 black pixels and a margin of 168 come
  // before stage x 0: 56 + 168 = 224.
  auto color = [&](double x) { return driver.picture().pixelColor(int(x + 224), 320); };
  QColor before = color(-100);
  Director::pushScene(classOf<Plain>());
  driver.run(0.1);
  EXPECT_NEAR(color(-100).blue(), before.blue() * 0.4, 3);
  EXPECT_NEAR(color(1000).red(), 0xFF * 0.4, 3);
  EXPECT_EQ(color(-200), QColor(Qt::black));
  EXPECT_EQ(color(400), QColor(0xFF, 0xF4, 0xDC));

  // What darkens the scene darkens them too.
  auto pane = Director::runningScene()->addChild(TransparentTouchButton::createPane(0.5));
  driver.run(0.1);
  EXPECT_NEAR(color(400).red(), 0xFF * 0.5, 2);
  // The wing's 0.4 times the pane's 0.5.
  EXPECT_NEAR(color(1000).red(), 0xFF * 0.2, 3);
  pane->removeFromParent();
  driver.run(0.1);
  EXPECT_NEAR(color(1000).red(), 0xFF * 0.4, 3);

  Director::pushScene(classOf<Middle>());
  driver.run(0.1);
  EXPECT_EQ(Director::runningScene()->x(), -53);
  // Middle stands at -53, so its 854 units reach from there to 801: -50 is scene, 950 is wing, and
  // 1100 is past 1022, where the bar begins.
  EXPECT_EQ(color(-50), QColor(0xFF, 0xF4, 0xDC));
  EXPECT_NEAR(color(950).red(), 0xFF * 0.4, 3);
  EXPECT_EQ(color(1100), QColor(Qt::black));  // the bar's place
  Director::pushScene(classOf<Barless>());
  driver.run(0.1);
  EXPECT_NEAR(color(1100).red(), 0xFF * 0.4, 3);
  Director::popScene(3);
  driver.run(0.1);
  EXPECT_EQ(color(-100), before);
}

TEST(SideWings, AndTheSceneFollowAResizedWindow) {
  Driver driver({.screen = {1200, 640}, .device = {}});
  auto bar = make<Bar>();
  NavigationBar::setSource([&] { return bar.get(); });
  Stage::get().addChild(make<ScreenRoot>());
  Director::captureWings();
  Director::pushScene(classOf<Middle>());
  driver.run(0.1);
  auto button = Director::runningScene()->addChild(make<TransparentTouchButton>(40, 40));
  // At 960 the screen is narrow, so the scene goes from -53 to 0 and its touch area with it;
  // Middle doesn't keep the bar there.
  driver.resize({960, 640});
  EXPECT_EQ(Director::runningScene()->x(), 0);
  EXPECT_EQ(button->getTouchArea()->rect.x(), 0);
  EXPECT_FALSE(bar->visible());
  EXPECT_EQ(driver.picture().pixelColor(10, 320), QColor(0xFF, 0xF4, 0xDC));
  driver.resize({1296, 640});
  EXPECT_EQ(button->getTouchArea()->rect.x(), -53);
  EXPECT_TRUE(bar->visible());
  // Pixels 10 and 105 are stage x -158 and -63, both left of the scene at -53. The first lies
  // beyond the margin of 120 that the window had when the picture was taken.
  for (int x : {10, 105})
    EXPECT_NEAR(driver.picture().pixelColor(x, 320).blue(), 0xFF * 0.4, 9) << x;
}

TEST(SideWings, ComeAlsoWhenTheScreenHadNoMargins) {
  Driver driver;
  auto bar = make<Bar>();
  NavigationBar::setSource([&] { return bar.get(); });
  Stage::get().addChild(make<ScreenRoot>());
  Director::captureWings();
  Director::pushScene(classOf<Plain>());
  driver.run(0.1);
  driver.resize({1296, 640});
  for (int x : {10, 150}) {
    EXPECT_NEAR(driver.picture().pixelColor(x, 320).red(), 0xFF * 0.4, 9) << x;
  }
}

TEST(SideWings, AreWhatAWideSceneDrawsThereOnceTheScreenHasMargins) {
  Driver driver;
  Stage::get().addChild(make<ScreenRoot>());
  Director::captureWings();
  auto caption = Director::runningScene()->addChild(make<Shape>());
  // Black along the left edge of the 960: a wing made from that edge would be dark at pixel 50,
  // stage x -118, where the wall's blue is wanted.
  caption->fill(0x000000).rect(0, 0, 40, 640);
  driver.resize({1296, 640});
  Director::pushScene(classOf<Plain>());
  driver.run(0.1);
  EXPECT_NEAR(driver.picture().pixelColor(50, 320).blue(), 0xFF * 0.4, 9);
}

TEST(ScreenResolutionUtil, PartsAtTheEdgesStayThereWithTheirTouchAreas) {
  Driver driver({.screen = {1280, 640}, .device = {}});
  Stage::get().addChild(make<ScreenRoot>());
  auto left = make<TransparentTouchButton>(40, 40), right = make<TransparentTouchButton>(40, 40);
  right->setX(800);
  // On 1280 units the margin is 160, so the left part goes from 0 to -160 and the right one from
  // 800 to 960; at 960 both are back where they were set.
  ScreenResolutionUtil::keepToEdge(*left, -1);
  ScreenResolutionUtil::keepToEdge(*right, 1);
  for (const auto& button : {left, right}) Director::runningScene()->addChild(button);
  auto areas = [&] {
    return std::pair(left->getTouchArea()->rect.x(), right->getTouchArea()->rect.x());
  };
  EXPECT_EQ(areas(), std::pair(-160., 960.));
  driver.resize({960, 640});
  EXPECT_EQ(areas(), std::pair(0., 800.));
}

TEST(NavigationBar, FollowsTheScene) {
  Driver driver;  // too narrow for the bar beside the 960
  auto bar = make<Bar>();
  NavigationBar::setSource([&] { return bar.get(); });
  bar->setVisible(false);
  auto button = bar->addChild(make<TransparentTouchButton>(106, 640));
  // The bar stands at 854 and the button is 106 wide, so 900 lies on it. Its area is refreshed
  // first, so the answer turns on how long it has been in view.
  auto isSeen = [&button] {
    button->refreshTouchArea();
    return TouchManager::isSeen({900, 320});
  };
  Stage::get().addChild(make<ScreenRoot>());
  EXPECT_TRUE(bar->isOnStage() && bar->visible());
  Director::pushScene(classOf<Middle>());
  driver.run(0.1);
  EXPECT_FALSE(bar->visible());
  Director::setDisableGlobalTab(true);
  Director::popScene();
  driver.run(0.1);
  EXPECT_TRUE(bar->visible());
  EXPECT_FALSE(isSeen()) << "it has come with the screen";
  EXPECT_FALSE(bar->enabled);
  Director::setDisableGlobalTab(false);
  EXPECT_TRUE(bar->enabled);
  // Long enough for the bar to count as seen; Plain keeps it on a narrow screen, so the change of
  // scene doesn't start that time again.
  driver.run(Stage::TimeToSee);
  Director::replaceScene(classOf<Plain>());
  driver.run(0.1);
  EXPECT_TRUE(isSeen()) << "it was there before";
  EXPECT_EQ(bar->refreshed, 1);  // its areas went with all others
}

}  // namespace
