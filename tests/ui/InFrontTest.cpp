/*
 * Checks that a touch reaches what is drawn in front, whatever order the touch areas were
 * measured, hidden or shown in. Buttons are stacked on one spot in different layers, and the name
 * that taken() returns tells which of them got the tap. The later tests add time and state: things
 * that have just appeared, the side bar under a covering pane, and a busy screen across a change
 * of scene.
 */
#include "support/Screen.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/util/ShapeFactory.h"

namespace {

struct InFrontTest : ScreenTest {
  Ref<TouchButton> button(const Ref<Container>& parent, const QString& name) {
    // All buttons share this rectangle, so the tap at (250, 320) hits the middle of each and only
    // the drawing order decides.
    return $btn(ShapeFactory::createRect(0xFF0000, 100, 40))
        .pos(200, 300)
        .onTouch(ear.get(), [this, name] { heard << name; })
        .addTo(parent);
  }
  QString tapIt() {
    settle();
    driver.tap(QPointF(250, 320));
    return taken();
  }
};

TEST_F(InFrontTest, TheTouchGoesToWhatIsDrawnInFront) {
  auto below = Director::runningScene()->addChild(make<Container>());
  auto low = button(below, "low"), next = button(below, "next");
  EXPECT_EQ(tapIt(), "next");
  auto high = button(top(), "high");
  EXPECT_EQ(tapIt(), "high");
  // Measuring again registers the area anew, which must not lift it above the button in the top
  // layer.
  low->refreshTouchArea();
  EXPECT_EQ(tapIt(), "high") << "after a new measure";
  below->setVisible(false);
  below->setVisible(true);
  EXPECT_EQ(tapIt(), "high") << "after what lies below was hidden";
  high->removeFromParent();
  // Within one parent the last child is in front, so "low" now covers "next".
  below->moveToFront(low.get());
  EXPECT_EQ(tapIt(), "low");
  auto window = top()->addChild(make<Container>());
  window->setVisible(false);
  // The window is invisible, so the measured area of its button must not catch the tap, though the
  // layer is in front.
  button(window, "hidden")->refreshTouchArea();
  EXPECT_EQ(tapIt(), "low") << "after a hidden window was measured";
}

TEST_F(InFrontTest, AWindowThatCoversTheScreenCoversTheBar) {
  GlobalTab::instance().refreshEnabled();
  auto areaAtHome = [] {
    return TouchManager::areaAt(GlobalTab::instance().btnHome->boundsIn(Stage::get()).center());
  };
  auto light = [&] {
    driver.run(0.1);
    QPointF home = GlobalTab::instance().btnHome->boundsIn(Stage::get()).center();
    return driver.picture().pixelColor(home.toPoint()).lightness();
  };
  int bright = light();
  for (const Ref<Container>& layer :
       {Ref<Container>(top()), Ref<Container>(Director::runningScene())}) {
    auto pane = layer->addChild(TransparentTouchButton::createPane(0.5));
    EXPECT_EQ(areaAtHome(), pane->getTouchArea());
    EXPECT_NEAR(light(), bright * 0.5, 3) << "what takes no touch looks so";
    // Releasing the guard gives the bar its touches back, but they have to stay beneath the pane.
    Director::setDisableGlobalTab(true);
    Director::setDisableGlobalTab(false);
    EXPECT_EQ(areaAtHome(), pane->getTouchArea()) << "after a guard was released";
    driver.resize({1200, 640});
    EXPECT_EQ(areaAtHome(), pane->getTouchArea()) << "after a resize";
    driver.resize({960, 640});
    pane->removeFromParent();
    EXPECT_EQ(areaAtHome(), GlobalTab::instance().btnHome->getTouchArea());
    // Nothing of the darkening may remain, since the next round compares with the same brightness.
    EXPECT_EQ(light(), bright);
  }
}

TEST_F(InFrontTest, ATapIsMeantForWhatThePlayerHasSeen) {
  auto tapQuickly = [this](double pause = 0) {
    settle();
    for (int taps = 0; taps < 5; ++taps, driver.run(pause)) driver.tap(QPointF(250, 320));
    return taken();
  };
  // The first tap puts "next" on the same spot. The other four taps fall on something not yet seen
  // and are dropped, and they don't go through to "first" either.
  button(top(), "first")->sigTouch.addOnce(ear.get(), [this] { button(top(), "next"); });
  EXPECT_EQ(tapQuickly(), "first");
  EXPECT_EQ(tapQuickly(), "next next next next next");

  button(top(), "opener")->sigTouch.addOnce(ear.get(), [this] { button(top(), "opened"); });
  // Taps fall at 0, 0.15, 0.3, 0.45 and 0.6 seconds. Those at 0.15 and 0.3 come too soon after
  // "opened" appeared, and the last two count.
  EXPECT_EQ(tapQuickly(0.15), "opener opened opened") << "who goes on tapping gets through";

  // What comes up by itself.
  TamveloDialog::showQuestionDialog("", "?").then(ear.get(), [this] { heard << "answered"; });
  driver.run(0.3);
  // The box has been up for only 0.3 seconds, so this tap may have been meant for what was there
  // before and must not answer it.
  tapAt(placeOf("はい"));
  driver.settle();
  EXPECT_EQ(taken(), "");
  driver.tap("はい");
  driver.settle();
  EXPECT_EQ(taken(), "answered");
}

TEST_F(InFrontTest, TheBusyScreenOutlivesAChangeOfScene) {
  LoadingIconWithDark::show();
  Director::replaceScene(make<Scene>());
  driver.run(0.2);
  button(Director::runningScene(), "under");
  EXPECT_EQ(tapIt(), "");
  LoadingIconWithDark::hide();
  EXPECT_EQ(tapIt(), "under");
}

}  // namespace
