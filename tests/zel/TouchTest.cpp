/*
 * Sends presses, moves and releases through the driver and compares what was heard, in order, with
 * a short text. A touch goes to the topmost area under it, or failing that to the manager's own
 * DOWN and UP signals. The fixture's log, told, is shared by all listeners and emptied at each
 * reading, so each check covers what happened since the last one.
 */
#include <gtest/gtest.h>

#include "platform/art/Art.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

using Phase = TouchEvent::Phase;

struct TouchTest : testing::Test {
  TouchTest() {
    // The members are ready before this body runs, so ear can already own the listeners.
    TouchManager::initialize();
    TouchManager::sigDown.add(ear.get(), [this] { told << "DOWN"; });
    TouchManager::sigUp.add(ear.get(), [this] { told << "UP"; });
  }

  Ref<TouchArea> add(const QString& name, QRectF rect, int priority = 0, bool always = false) {
    auto area = make<TouchArea>(rect, priority, always, name);
    // In the log, + is a press, ~ a move, - a release and x the loss of the touch.
    area->sigDown.add(ear.get(), [=, this] { told << name + "+"; });
    area->sigMove.add(ear.get(), [=, this] { told << name + "~"; });
    area->sigUp.add(ear.get(), [=, this] { told << name + "-"; });
    area->sigOut.add(ear.get(), [=, this] { told << name + "x"; });
    TouchManager::addArea(area);
    return area;
  }
  QString taken() { return std::exchange(told, {}).join(" "); }
  QString tap(QPointF place) {
    driver.press(place);
    driver.release();
    return taken();
  }

  Driver driver;
  Ref<Object> ear = make<Object>();
  QStringList told;
};

TEST_F(TouchTest, TheHighestAreaGetsTheTouch) {
  add("low", {0, 0, 100, 100});
  add("later", {50, 0, 100, 100});
  add("high", {0, 50, 100, 100}, 1);
  add("always", {400, 0, 100, 100}, 0, true);
  add("normal", {450, 0, 100, 100});
  // Fractions are cut off, giving 10, 300, 50, 50. The far edges at 60 and 350 still belong to it,
  // so 61, 351 misses. Touch places are cut too: 150.9 counts as 150.
  add("cut", {10.9, 300.9, 50.9, 50.9});
  struct {
    QPointF place;
    const char* told;
  } cases[] = {
      {{10, 10}, "low+ low-"},           {{60, 10}, "later+ later-"},
      {{60, 60}, "high+ high-"},         {{150, 100}, "later+ later-"},  // edges belong to it
      {{150.9, 100.9}, "later+ later-"}, {{151, 50}, "DOWN UP"},
      {{410, 10}, "always+ always-"},    {{470, 10}, "normal+ normal-"},
      {{10, 300}, "cut+ cut-"},          {{61, 351}, "DOWN UP"},
  };
  for (auto& it : cases) {
    EXPECT_EQ(tap(it.place), it.told) << it.place.x() << " " << it.place.y();
  }
  EXPECT_EQ(TouchManager::lastTouchInfo(), "StageTouch");

  // With normal areas off, a touch passes through them to an area made with always, or else to the
  // stage.
  TouchManager::setEnableTouchArea(false);
  EXPECT_EQ(tap({10, 10}), "DOWN UP");
  EXPECT_EQ(tap({470, 10}), "always+ always-");
  TouchManager::enableStageTouchSignal = false;
  EXPECT_EQ(tap({10, 10}), "");
}

TEST_F(TouchTest, AFingerThatStraysLosesItsArea) {
  auto area = add("a", {100, 100, 100, 100});
  add("b", {300, 100, 100, 100});
  struct {
    QPointF to;
    const char* told;
  } cases[] = {{{250, 150}, "a+ a~ a-"}, {{250.5, 150}, "a+ a~ ax"}, {{49.5, 150}, "a+ a~ ax"},
               {{150, 50}, "a+ a~ a-"},  {{150, 251}, "a+ a~ ax"},   {{350, 150}, "a+ a~ ax"}};
  for (auto& it : cases) {
    driver.press({150, 150});
    driver.moveTo(it.to);
    driver.release();
    EXPECT_EQ(taken(), it.told) << it.to.x() << " " << it.to.y();
  }
  // An area that goes along is never lost.
  area->sigMove.add(ear.get(), [area = area.get()](QPointF at) { area->rect.moveCenter(at); });
  driver.press({150, 150});
  driver.moveTo({600, 500});
  driver.release();
  EXPECT_EQ(taken(), "a+ a~ a-");
}

TEST_F(TouchTest, OneFingerAtATimeAndNoLostEndBlocksTheGame) {
  add("a", {100, 100, 100, 100});
  driver.press({10, 10});
  // A second finger is ignored while the first is down, both its press and its release.
  driver.press({150, 150}, 1);
  driver.release(1);
  driver.release();
  EXPECT_EQ(taken(), "DOWN UP");

  // Goes straight to the stage, so that ids and phases can come in sequences that lack a proper
  // end.
  auto send = [](int id, Phase phase, bool alone = false) {
    TouchEvent event;
    event.id = id;
    event.phase = phase;
    event.stage = {150, 150};
    event.alone = alone;
    Stage::get().touch(event);
  };
  send(3, Phase::Begin);
  send(3, Phase::Cancel);
  EXPECT_EQ(taken(), "a+ ax");
  send(3, Phase::Begin);
  // Leaving the front ends the touch with x, and the End that arrives later must not be told
  // again.
  driver.setActive(false);
  driver.setActive(true);
  send(3, Phase::End);
  EXPECT_EQ(taken(), "a+ ax");
  send(3, Phase::Begin);
  // A finger said to be alone proves that 3 has gone, so its touch is given up and this one starts
  // normally.
  send(4, Phase::Begin, true);
  send(4, Phase::End);
  EXPECT_EQ(taken(), "a+ ax a+ a-");

  // Areas are switched off under the finger.
  driver.press({150, 150});
  // The area loses the touch at once, so the release goes to the stage as an UP without a DOWN.
  TouchManager::setEnableTouchArea(false);
  driver.release();
  EXPECT_EQ(taken(), "a+ ax UP");
}

TEST_F(TouchTest, AreasFollowTheGame) {
  auto normal = add("n", {10, 20, 30, 40}), always = add("a", {10, 20, 30, 40}, 0, true);
  auto screen = ScreenTouchArea::instance();
  TouchManager::addArea(screen);
  // Additions are counted: having been added twice, the area is still there after one removal.
  TouchManager::addArea(screen);
  // An offset moves normal areas alone, 20 + 25.5 = 45.5, and replaces the previous one, so zero
  // restores the rect exactly.
  TouchManager::setOffset(0, 25.5);
  EXPECT_EQ(normal->rect.y(), 45.5);
  EXPECT_EQ(always->rect.y(), 20);
  EXPECT_EQ(screen->rect, QRectF(0, 0, 960, 640));
  TouchManager::setOffset(0, 0);
  EXPECT_EQ(normal->rect, QRectF(10, 20, 30, 40));

  TouchManager::removeArea(screen);
  EXPECT_TRUE(TouchManager::hasArea(screen));
  TouchManager::removeArea(screen);
  EXPECT_FALSE(TouchManager::hasArea(screen));
  driver.resize({1408, 640});
  TouchManager::addArea(screen);  // measured anew
  // The extra width is shared by both sides: 168 + 960 + 168 = 1296.
  EXPECT_EQ(screen->rect, QRectF(-168, 0, 1296, 640));
}

TEST_F(TouchTest, PointerEventsOnlyWhenAScreenAsksForThem) {
  auto pane = Stage::get().addChild(make<Container>());
  auto shape = pane->addChild(Art::make<Node>("zel.svg#ZelCheckBoxOn"));
  pane->sigPointerMove().add(ear.get(), [this] { told << "move"; });
  pane->sigPointerUp().add(ear.get(), [this] { told << "up"; });
  pane->sigClick().add(ear.get(), [this] { told << "click"; });
  EXPECT_EQ(tap({20, 20}), "DOWN UP");
  TouchManager::setEnableMouseEvent(true);
  driver.settle();
  driver.press({20, 20});
  driver.moveTo({21, 20});
  driver.release();
  EXPECT_EQ(taken(), "DOWN move UP up click");
  // What opens under the finger isn't touched by it.
  TouchManager::setEnableMouseEvent(false);
  driver.settle();
  driver.press({20, 20});
  // Switched on during the press, so the pane gets neither the release nor a click from this
  // finger.
  TouchManager::setEnableMouseEvent(true);
  driver.release();
  EXPECT_EQ(taken(), "DOWN UP");
}

}  // namespace
