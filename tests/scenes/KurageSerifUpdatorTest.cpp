/*
 * Tests the jellyfish's speech, which an actor shows and hides in turn in a text field. One test
 * follows the timing through pause() and resume(), the other counts the lines on offer for a
 * player's levels.
 */
#include "scenes/shop/KurageSerifUpdator.h"
#include "support/Screen.h"
#include "support/World.h"

namespace {

struct KurageSerifUpdatorTest : ScreenTest {
  World world;
  Ref<FTETextField> field = make<FTETextField>();
};

TEST_F(KurageSerifUpdatorTest, GoesOnWithTheStepThatWasDue) {
  auto talk = make<KurageSerifUpdator>(KurageSerifUpdator::Type::Normal, field, 8);
  Director::runningScene()->addActor(talk);
  auto talksAfter = [&](Seconds time) {
    pass(time);
    return field->visible();
  };
  EXPECT_TRUE(talksAfter(7.9s));
  EXPECT_TRUE(talk->candidate().contains(field->text()));
  EXPECT_FALSE(talksAfter(0.5s));
  talk->pause();
  EXPECT_FALSE(talksAfter(3s));
  talk->resume();
  // The wait after resume() is about a second, and then the step that was due is taken, here
  // showing the next line.
  EXPECT_FALSE(talksAfter(0.9s));
  EXPECT_TRUE(talksAfter(0.3s));
  // The line has been up for 0.3 seconds at most and would stay for about 8. Resuming brings its
  // hiding forward, so it is gone after 1.3.
  talk->resume();
  EXPECT_FALSE(talksAfter(1.3s));
  talk->refreshSoon();
  EXPECT_TRUE(talksAfter(2s));
}

TEST_F(KurageSerifUpdatorTest, TheAirportsAdviceFitsThePlayer) {
  // The two levels change places while their sum stays 7, so the count depends on which of them is
  // the low one.
  for (auto [player, lines] : {std::pair("{'travelLevel':3,'atelierLevel':4}", 11),
                               {"{'travelLevel':4,'atelierLevel':3}", 9}}) {
    World::player(player);
    EXPECT_EQ(
        make<KurageSerifUpdator>(KurageSerifUpdator::Type::Airport, field, 8)->candidate().size(),
        lines);
  }
}

}  // namespace
