/*
 * Puts buttons on a running scene, lets the Driver press, drag or tap at stage points or by name,
 * and checks what was signalled, which touch areas are registered and what is drawn. Signals that
 * go through listen() raise one shared counter, touches, which taken() reads and clears, so an
 * expectation speaks only of what happened since the last call. The fixture lets the scene stand
 * for Stage::TimeToSee before a test body begins, because a new screen doesn't answer touches yet.
 * Parts come from build(), which only makes them, or from add(), which also puts them on the
 * scene.
 */
#include <gtest/gtest.h>

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "platform/art/ArtReader.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/display/Checkbox.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/component/TmCheckBox.h"
#include "zel/ui/component/TmDownPushButton.h"
#include "zel/ui/component/TmMouseTouchButton.h"
#include "zel/ui/component/TmStateButton.h"
#include "zel/ui/component/TouchActorSprite.h"
#include "zel/util/ShapeFactory.h"

namespace {

class ButtonRoot : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

struct ButtonTest : testing::Test {
  ButtonTest() {
    Stage::get().addChild(make<ButtonRoot>());
    // Buttons of a screen ignore taps until it has been up this long, so without the wait a test's
    // first tap could come to nothing.
    driver.run(Stage::TimeToSee);
  }

  /// A part of that class with three groups of 100 × 40, at 200, 100; the next ones to its right.
  template <class T>
  Ref<T> build(const char* className) {
    // The class name fills both id and class, so that find<T>() can look the part up by it. The
    // three inner groups are its frames, which currentFrame() counts from 1.
    QString svg =
        "<svg xmlns='http://www.w3.org/2000/svg'><g id='%1' class='%1' transform='translate(%2,"
        "100)'><g><rect width='100' height='40'/></g><g><rect width='100' height='40'/></g><g>"
        "<rect width='100' height='40'/></g></g></svg>";
    ArtBudget budget;
    ArtReader reader(budget);
    // The counter goes up for each part of whatever class, added or not: the first spans x 200 to
    // 300, the second 310 to 410, the third 420 to 520. Tests that tap at 250, 360 or 470 depend
    // on the order in which they build.
    auto art = reader.read(svg.arg(className).arg(200 + 110 * count++).toUtf8(), "test.svg").root;
    EXPECT_EQ(reader.error(), "");
    // The part is taken out of the drawing's root to be placed alone. Its Ref keeps it alive, and
    // it keeps the position the drawing gave it.
    auto part = art->build().as<Container>()->find<T>(className);
    part->removeFromParent();
    return part;
  }
  template <class T>
  Ref<T> add(const char* className) {
    return scene()->addChild(build<T>(className));
  }
  static Ref<Scene> scene() { return Director::runningScene(); }
  // Tells whether an area is registered, not whether the button answers: a disabled one can hold
  // an area and stay silent.
  static bool takesTouches(const HasTouchArea& owner) {
    return owner.getTouchArea() && TouchManager::hasArea(owner.getTouchArea());
  }
  template <class T>
  void listen(T& signal) {
    signal.add(ear.get(), [this] { ++touches; });
  }
  int taken() { return std::exchange(touches, 0); }

  // Declared first, so it exists before the constructor touches the Stage and is destroyed after
  // the other members.
  Driver driver;
  Ref<Object> ear = make<Object>();
  int touches = 0, count = 0;
};

TEST_F(ButtonTest, ADrawnButtonAnswersUnlessItIsDisabled) {
  // Both parts are 100 × 40, so moving the second to 200, 100 lays it exactly over the first.
  auto below = add<TmButton>("TmButton"), button = add<TmButton>("TmButton");
  button->setPosition(200, 100);
  button->refreshTouchArea();
  listen(button->sigTouch);
  EXPECT_EQ(button->getTouchArea()->rect, QRectF(200, 100, 100, 40));
  EXPECT_TRUE(
      button->getTouchArea()->info.startsWith("[object TmButton] TmButton::[object Scene]"));
  // The press has to change the screen, and the release has to bring back the same picture, pixel
  // for pixel.
  QImage untouched = driver.picture();
  driver.press({250, 120});
  EXPECT_NE(driver.picture(), untouched);
  driver.release();
  EXPECT_EQ(driver.picture(), untouched);
  EXPECT_EQ(taken(), 1);

  button->setEnabled(false);
  EXPECT_EQ(button->colors(), ColorMatrix::brightness(0.4F));
  EXPECT_EQ(TouchManager::areaAt({250, 120}), below->getTouchArea());  // touches pass through
  // Moved while it has no registered area, the button is measured again when it is enabled: it now
  // spans x 500 to 600, so 550 hits it.
  button->setX(500);
  button->setEnabled(true);
  driver.tap(QPointF(550, 120));
  EXPECT_EQ(taken(), 1);

  // Shown again while disabled, it keeps touches from others but doesn't answer.
  button->setEnabled(false);
  button->setVisible(false);
  button->setVisible(true);
  EXPECT_TRUE(takesTouches(*button));
  driver.tap(QPointF(550, 120));
  EXPECT_EQ(taken(), 0);

  // Taken away under the finger, it comes back untouched.
  driver.press({250, 120});
  // The filters are the pressed look. The release comes when the button is already gone, so
  // leaving the stage must clear them by itself.
  below->removeFromParent();
  EXPECT_FALSE(takesTouches(*below));
  driver.release();
  EXPECT_TRUE(below->filters().empty());
  scene()->addChild(below);
  driver.press({250, 120});
  // Here the button stays on the stage and only its area goes, which has to end the press just the
  // same.
  below->removeTouchArea();
  driver.release();
  EXPECT_TRUE(below->filters().empty());
  // The button itself is visible, but under a hidden parent it must not register an area.
  auto hidden = scene()->addChild(make<Container>());
  hidden->setVisible(false);
  hidden->addChild(below);
  EXPECT_FALSE(takesTouches(*below));
}

TEST_F(ButtonTest, AHeldButtonRepeats) {
  auto button = add<TmDownPushButton>("TmDownPushButton");
  listen(button->sigTouch);
  driver.press({250, 120});
  // Half a second is too short for the repeats to begin, so one touch is told. A whole second
  // gives seven to nine, repeats included.
  driver.run(0.5);
  driver.release();
  EXPECT_EQ(taken(), 1);
  driver.press({250, 120});
  driver.run(1);
  EXPECT_NEAR(taken(), 8, 1);
  // The finger is still down, so this shows that disabling stops repeats that are already running.
  button->setEnabled(false);
  driver.run(1);
  EXPECT_EQ(taken(), 0);

  button->setEnabled(true);
  driver.release();
  driver.press({250, 120});
  button->removeTouchArea();  // as a bar does that is switched off
  driver.run(1);
  // The count also covers the release and the new press before the area went, so neither of them
  // signals on its own here.
  EXPECT_EQ(taken(), 0);
}

TEST_F(ButtonTest, StatesChecksAndActors) {
  auto state = add<TmStateButton>("TmStateButton");
  QStringList seen;
  state->sigTouch.add(ear.get(), [&] {
    seen << QString::number(state->state()) + ":" + QString::number(state->currentFrame());
  });
  // The state has already moved on when the signal comes, and the frame is one above it: 0 goes to
  // 1, 2, 0 and 1, shown as frames 2, 3, 1 and 2.
  for (int i = 0; i < 4; ++i) driver.tap(QPointF(250, 120));
  EXPECT_EQ(seen.join(" "), "1:2 2:3 0:1 1:2");

  auto check = add<TmCheckBox>("TmCheckBox");
  listen(check->sigChange);
  // Set from code, the box changes its frame but doesn't signal; only the tap further down does.
  check->setChecked(true);
  EXPECT_EQ(check->currentFrame(), 2);
  EXPECT_EQ(taken(), 0);
  driver.tap("TmCheckBox");
  EXPECT_FALSE(check->isChecked());
  EXPECT_EQ(taken(), 1);

  auto actor = add<TouchActorSprite>("TouchActorSprite");
  listen(actor->sigTouch);
  // The function gets a plain pointer, since a Ref inside the actor's own function would keep the
  // actor alive for good. Nothing refreshes the area here: it has to follow the actor by itself.
  actor->setUpdateFunc([actor = actor.get()](double) { actor->setPosition(100, 400); });
  driver.run(0.1);
  EXPECT_EQ(actor->getTouchArea()->rect.topLeft(), QPointF(100, 400));
  driver.tap(QPointF(150, 420));
  EXPECT_EQ(taken(), 1);
}

TEST_F(ButtonTest, TabsExcludeEachOther) {
  auto a = add<TabButton>("TabButton"), b = add<TabButton>("TabButton");
  a->setName("a");
  b->setName("b");
  // Active before it joins, a is the group's choice from the start, so the first tap on it tells
  // nothing.
  a->activate();
  auto group = make<TabButtonGroup>();
  group->addTabButton(a);
  group->addTabButton(b);
  QStringList told;
  group->sigChange.add(ear.get(), [&](const QString& name) {
    // A note is the chosen name, or "none" for a null one, then the frames of a and b at that
    // moment: "a21" means a was chosen, a shows frame 2 and b frame 1.
    told << (name.isNull() ? "none" : name) + QString::number(a->currentFrame()) +
                QString::number(b->currentFrame());
  });
  auto take = [&] { return std::exchange(told, {}).join(" "); };
  driver.tap("a");
  EXPECT_EQ(take(), "");
  driver.tap("b");
  EXPECT_EQ(take(), "b22");  // the last one still looks chosen
  EXPECT_FALSE(a->isActive());
  // Pressed on a but let go far below it, this is no tap and must not choose a.
  driver.drag({250, 120}, {250, 400});
  EXPECT_EQ(take(), "");
  // Goes back to the tab before b. Neither this nor allDeselect() signals, as the next take()
  // holds the tap on a alone.
  group->rollback();
  EXPECT_TRUE(a->isActive() && !b->isActive());
  group->allDeselect();
  driver.tap("a");
  EXPECT_EQ(take(), "a21");
  // With this set, a tap on the active tab switches it off, so no tab is left and both show frame
  // 1.
  group->enableDeactiveByTouch = true;
  driver.tap("a");
  EXPECT_EQ(take(), "none11");
  // Choosing from code is silent as well: the take() below finds only the tap that follows.
  group->setActiveTab(a);
  group->setActiveTab(b);
  EXPECT_TRUE(b->isActive() && !a->isActive());
  driver.tap("a");
  EXPECT_EQ(take(), "a22");

  a->setAccessory(make<Shape>());
  // Only the tab is faded, and the accessory's own alpha has to go along with it.
  Tween::to(a.get(), 0.2, {.alpha = 0});
  driver.settle();
  EXPECT_EQ(a->accessory()->alpha(), 0);
}

TEST_F(ButtonTest, ABuiltButtonIsEasierToHitThanItsPicture) {
  auto button = $btn(ShapeFactory::createRect(0xFF0000, 100, 40))
                    .pos(200, 300)
                    .onTouch(ear.get(), [this] { ++touches; })
                    .addTo(scene());
  // The area reaches 10 beyond the picture on each side: 200 - 10 = 190 and 100 + 2 × 10 = 120.
  // The width still tells the picture's 100, and the tap at 195, 295 lands in the margin.
  EXPECT_EQ(button->getTouchArea()->rect, QRectF(190, 290, 120, 60));
  EXPECT_EQ(button->width(), 100);
  driver.tap(QPointF(195, 295));
  EXPECT_EQ(taken(), 1);
  button->setEnabled(false);
  driver.tap(QPointF(195, 295));
  EXPECT_EQ(taken(), 0);
  EXPECT_TRUE(takesTouches(*button));  // it keeps them
  EXPECT_EQ(button->spriteNormal()->colors(), ColorMatrix::brightness(0.3F));

  button->removeFromParent();
  // A refresh off the stage must not register the area again.
  button->refreshTouchArea();
  EXPECT_FALSE(takesTouches(*button));
  // With these arguments there is no margin, and the area is exactly the picture.
  auto flat = $btn(ShapeFactory::createRect(0, 100, 40), nullptr, 0, 10).addTo(scene());
  EXPECT_EQ(flat->getTouchArea()->rect, QRectF(0, 0, 100, 40));
}

TEST_F(ButtonTest, PanesAndCheckboxes) {
  auto pane = TransparentTouchButton::createStageSizeTransparentTouchButton();
  listen(pane->sigTouch);
  scene()->addChild(pane);
  // The pane has to grow with the stage, as x 1100 lies outside a stage 960 wide.
  driver.resize({1408, 640});
  EXPECT_EQ(TouchManager::areaAt({1100, 300}), pane->getTouchArea());
  driver.resize({960, 640});
  auto box = $(make<Checkbox>()).pos(100, 100).addTo(scene());
  listen(box->sigChange);
  driver.settle();
  driver.tap(QPointF(120, 120));
  EXPECT_TRUE(box->isChecked());
  box->setChecked(false);
  // One signal in all: the box lies above the pane and keeps the tap from it, and setChecked() is
  // silent.
  EXPECT_EQ(taken(), 1);
  driver.tap(QPointF(800, 500));
  driver.tap(QPointF(800, 500));
  EXPECT_EQ(taken(), 1);  // gone with the first touch
  EXPECT_FALSE(pane->parent());
}

TEST_F(ButtonTest, PointerButtonsWaitAMoment) {
  auto button = build<TmMouseTouchButton>("TmMouseTouchButton");
  scene()->addChildWithMouseEnabled(button);
  listen(button->sigTouch);
  driver.tap(QPointF(250, 120));
  EXPECT_EQ(taken(), 0);
  TouchManager::setEnableMouseEvent(true);
  driver.settle();
  driver.tap(QPointF(250, 120));
  EXPECT_EQ(taken(), 1);
  driver.press({250, 120});
  driver.release();
  // The signal comes a moment after the release, so a button taken away in between must drop it.
  button->removeFromParent();
  driver.run(0.1);
  EXPECT_EQ(taken(), 0);
}

TEST_F(ButtonTest, APointerButtonIsntPressedByTheTapThatBringsIt) {
  auto opener = add<TmButton>("TmButton");
  auto button = build<TmMouseTouchButton>("TmMouseTouchButton");
  button->setPosition(opener->x(), opener->y());
  // The button appears exactly over the opener during the opener's own tap, with the finger still
  // at that point.
  opener->sigTouch.addOnce(ear.get(), [&] { scene()->addChildWithMouseEnabled(button); });
  listen(button->sigTouch);
  TouchManager::setEnableMouseEvent(true);
  driver.tap(QPointF(250, 120));
  EXPECT_TRUE(button->isOnStage());
  EXPECT_EQ(taken(), 0);
  driver.press({600, 400});  // a later press may begin anywhere
  driver.moveTo({250, 120});
  driver.release();
  driver.run(0.1);
  EXPECT_EQ(taken(), 1);
}

TEST_F(ButtonTest, ATapMeantForTheScreenBeforeDoesNothing) {
  Director::pushScene(make<Scene>());
  // Much shorter than Stage::TimeToSee, so the pushed screen counts as new when it is tapped.
  driver.run(0.1);
  auto button = add<TmButton>("TmButton"), above = build<TmButton>("TmButton");
  Director::topLayerSprite()->addChild(above);
  listen(button->sigTouch);
  listen(above->sigTouch);
  driver.tap(QPointF(250, 120));
  EXPECT_EQ(taken(), 0);
  driver.tap(QPointF(360, 120));
  EXPECT_EQ(taken(), 1) << "what lies above the screens was there before";
  driver.run(Stage::TimeToSee);
  driver.tap(QPointF(250, 120));
  EXPECT_EQ(taken(), 1);
  Director::popScene();
  driver.run(0.1);
  listen(add<TmButton>("TmButton")->sigTouch);
  driver.tap(QPointF(470, 120));
  EXPECT_EQ(taken(), 0) << "the screen that comes back is new to him, too";
}

TEST_F(ButtonTest, ShownOnceMoreAButtonIsMeasuredAnew) {
  auto check = [&](auto button) {
    listen(button->sigTouch);
    button->removeTouchArea();
    button->setPosition(500, 400);
    // The button was visible all along, yet the call must register its area again, at the new
    // place. Without that the press at 520, 420 would miss.
    button->setVisible(true);
    driver.settle();
    driver.press({520, 420});
    button->setVisible(true);  // under the finger
    driver.release();
    EXPECT_EQ(taken(), 1);
    // Cleared away, so that it doesn't lie in the way of the next button at the same place.
    button->removeFromParent();
  };
  check(add<TmButton>("TmButton"));
  check(scene()->addChild(make<TouchButton>(ShapeFactory::createRect(0xFF0000, 100, 40))));
}

TEST_F(ButtonTest, APictureKeepsItsOwnColours) {
  auto picture = ShapeFactory::createRect(0xFF0000, 100, 40);
  ColorMatrix own = ColorMatrix::brightness(0.5);
  picture->setColors(own);
  auto button = scene()->addChild(make<TouchButton>(picture));
  driver.tap(QPointF(50, 20));
  EXPECT_EQ(picture->colors(), own);
  button->setEnabled(false);
  driver.tap(QPointF(50, 20));
  // The disabled look multiplies with the picture's own colours instead of replacing them: 255 ×
  // 0.5 × 0.3 = 38.25.
  EXPECT_NEAR(driver.picture().pixelColor(50, 20).red(), 255 * 0.5 * 0.3, 1);
  button->setEnabled(true);
  EXPECT_EQ(picture->colors(), own);
}

TEST_F(ButtonTest, TheBusyOverlayCoversEveryScreenForItsUsualTime) {
  driver.resize({800, 600});
  LoadingIconWithDark::show(-1);
  driver.run(29);
  // Points are in stage units: this screen is scaled by 800 / 960, so x 950 falls on pixel 792 and
  // is still covered.
  EXPECT_TRUE(TouchManager::areaAt({950, 300}));
  driver.resize({1296, 640});
  EXPECT_TRUE(TouchManager::areaAt({1100, 300}));
  // That makes 31 seconds in all, so the usual time ends between 29 and 31.
  driver.run(2);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
}

}  // namespace
