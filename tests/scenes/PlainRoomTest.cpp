/*
 * Runs a room with one creature against a StandIn server and watches the creature by the name of
 * its current action. enter() starts the room and waits for the creature; it is called by the
 * tests themselves, so that one of them can stop the server before. After that the tests touch the
 * stage and let time pass until the expected action comes.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "scenes/room/PlainRoomScene.h"
#include "support/StandIn.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class PlainRoomRoot : public ZelRootSprite {
  void start() override { Director::run(make<PlainRoomScene>()); }
};

struct PlainRoomTest : testing::Test {
  void enter() {
    Stage::get().addChild(make<PlainRoomRoot>());
    // A failed assertion leaves enter() alone, not the test that called it.
    ASSERT_TRUE(driver.until([] { return bool(scene()->chara()); }));
  }
  static Ref<PlainRoomScene> scene() { return Director::getScene<PlainRoomScene>(); }
  static Ref<Chara> chara() { return scene()->chara(); }
  bool does(const QString& action, double seconds = 5) {
    return driver.until([&] { return chara()->currentAction == action; }, seconds);
  }

  Driver driver;
  StandIn server;
};

TEST_F(PlainRoomTest, TheCreatureComesAndIsStroked) {
  enter();
  driver.tap(QPointF(700, 520));
  EXPECT_TRUE(does("run_right"));
  EXPECT_TRUE(does("ukiuki", 8));
  QPointF feet = chara()->toStage({0, 0});
  EXPECT_NEAR(feet.x(), 700, 2);
  EXPECT_NEAR(feet.y(), 520, 4);

  // The creature's origin is at its feet, so its head is found 90 above.
  QPointF head = chara()->toStage({0, -90});
  driver.press(head);
  for (int i = 1; i <= 12; ++i) {
    // Odd steps go 30 to the right and even ones back, twelve in 0.6 seconds, which makes the
    // movement a stroke and not a tap.
    driver.moveTo(head + QPointF(i % 2 * 30, 0));
    driver.run(0.05);
  }
  EXPECT_EQ(chara()->currentAction, "nadenade");
  driver.release();
  EXPECT_TRUE(does("yorokobi", 1));
}

TEST_F(PlainRoomTest, ItSleepsWhenLeftAloneAndWakesAtATouch) {
  enter();
  EXPECT_TRUE(driver.until([] { return scene()->life()->isAsleep(); }, 120));
  EXPECT_TRUE(does("sleep_front", 10));
  driver.run(300);
  EXPECT_EQ(chara()->currentAction, "sleep_front");
  // Picks the side away from the creature, at least 220 from where it is, so that it really has to
  // walk there.
  double x = chara()->toStage({0, 0}).x() < 430 ? 650 : 200;  // wherever it has strolled to
  driver.tap(QPointF(x, 560));
  // No time has been run since the tap, so waking has to start at once.
  EXPECT_EQ(chara()->currentAction, "after_sleep");
  EXPECT_TRUE(driver.until([x] { return std::abs(chara()->toStage({0, 0}).x() - x) < 1; }, 12));
}

TEST_F(PlainRoomTest, WithoutTheServerThePictureIsMissedAndTheGameGoesOn) {
  // Has to come before enter(), so that the picture is missing from the start.
  server.stop();
  enter();
  EXPECT_TRUE(driver.until([this] { return bool(driver.find("noPicture")); }));
  driver.tap(QPointF(120, 560));
  EXPECT_TRUE(does("run_left"));
}

}  // namespace
