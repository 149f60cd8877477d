/*
 * Checks how a MovieClipContainer steps its clip, inner clips included, and how a
 * MovieClipObserver waits for a frame. The clip is the same ten-frame drawing throughout, so the
 * expected frames can be counted by hand. Some tests call update() with exact times; others run
 * the driver frame by frame, which moves only what is on the stage.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/window/MouseCursor.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/display/Layouter.h"
#include "zel/display/MovieClipContainer.h"
#include "zel/display/MovieClipObserver.h"

namespace {

class ClipActorRoot : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

struct ClipActorTest : testing::Test {
  ClipActorTest() { Stage::get().addChild(make<ClipActorRoot>()); }

  /// Four frames without a label, then six called "late", with a clip of three frames inside.
  static Ref<Clip> makeClip() {
    QString error;
    auto art = Art::parse(
        "<svg xmlns='http://www.w3.org/2000/svg' class='Clip'><metadata>\n4\nlate 6\n</metadata>"
        "<g id='wheel' class='Clip'><metadata>3</metadata><rect width='4' height='4'/></g></svg>",
        &error);
    return art->build().as<Clip>();
  }
  void frames(int count) {
    // Single frames instead of one long run, so that a caller can look at the state between any
    // two.
    for (int i = 0; i < count; ++i) driver.run(1.0 / Stage::FrameRate);
  }

  Driver driver;
  QStringList told;
};

TEST_F(ClipActorTest, ContainerStepsAtItsOwnSpeed) {
  auto clip = makeClip();
  auto container = make<MovieClipContainer>(clip, 24);  // 25 steps a second
  container->sigFrameLabel.add(container.get(), [this](const QString& label) { told << label; });
  container->sigComplete.add(container.get(), [this] { told << "end"; });
  auto wheel = clip->find<Clip>("wheel");

  // A step takes 0.04 seconds: 0.1 gives two steps, from frame 1 to 3, and leaves 0.02. With the
  // next 0.021 that makes 0.041, one more step. The wheel has three frames and starts over at 1.
  container->update(0.1);
  EXPECT_EQ(container->currentFrame(), 3);
  EXPECT_EQ(wheel->currentFrame(), 3);
  container->update(0.021);  // what was left over counts
  EXPECT_EQ(container->currentFrame(), 4);
  EXPECT_EQ(wheel->currentFrame(), 1);

  // Two seconds are 50 steps, far more than are left. The container rests on frame 10 and tells
  // its end only once.
  for (int i = 0; i < 20; ++i) container->update(0.1);
  EXPECT_EQ(told, (QStringList{"late", "end"}));
  EXPECT_EQ(container->currentFrame(), 10);

  told.clear();
  container->isLoop = true;
  container->gotoAndPlay(9);
  // Just over two steps, clear of rounding: 9, 10, then 1. The end is told on the way round, and
  // the five steps after it reach frame 6, past "late" at 5.
  container->update(0.0801);
  EXPECT_EQ(container->currentFrame(), 1);
  EXPECT_EQ(wheel->currentFrame(), 1);
  for (int i = 0; i < 5; ++i) container->update(0.0401);
  EXPECT_EQ(told, (QStringList{"end", "late"}));
}

TEST_F(ClipActorTest, ContainerMovesOnTheStageOnly) {
  auto container = make<MovieClipContainer>(makeClip(), 23);
  frames(3);
  EXPECT_EQ(container->currentFrame(), 1);
  Director::runningScene()->addChild(container);
  frames(3);
  int reached = container->currentFrame();
  EXPECT_GT(reached, 1);
  container->removeFromParent();
  frames(3);
  EXPECT_EQ(container->currentFrame(), reached);
}

TEST_F(ClipActorTest, AContainerIsSetUpInOneChain) {
  // Gives a fresh container at each call, so the three chains don't share a clip.
  auto container = [] { return $(make<MovieClipContainer>(makeClip(), 24)); };
  auto looping = container().isLoop(true).gotoAndPlay(9).buttonMode().addTo(&Stage::get());
  auto resting = container().gotoAndStop(4).asDisplayObject();
  auto stopped = container().stop().asDisplayObject();
  // The same two steps for all: the looping one goes from 9 by 10 to 1, while the resting and the
  // stopped one must not move.
  for (auto [each, frame] : {std::pair(looping, 1), {resting, 4}, {stopped, 1}}) {
    each->update(0.0801);
    EXPECT_EQ(each->currentFrame(), frame);
  }
  Stage::get().sendPointer(PointerEvent::Type::Move, *looping);
  EXPECT_TRUE(MouseCursor::isHand());
}

TEST_F(ClipActorTest, WaitsForAClip) {
  struct Case {
    int stopAt, frame, count;  // stopped there, or playing when 0
    int frames;                // until the wait is over
  };
  // Frame -1 is reached at the end, 9 frames from 1 to 10, or soon after on a resting clip. A clip
  // resting on the wanted frame counts once per frame. While playing, frame 4 comes after 3 frames
  // and again 10 later: 13.
  for (Case test : {Case{0, -1, 1, 9}, Case{3, -1, 1, 2}, Case{5, 5, 2, 2}, Case{0, 4, 2, 13}}) {
    auto clip = Director::runningScene()->addChild(makeClip());
    if (test.stopAt) clip->gotoAndStop(test.stopAt);
    bool isOver = false;
    MovieClipObserver::simpleObserve(clip, test.frame, test.count).then(clip.get(), [&] {
      isOver = true;
    });
    int taken = 0;
    // The limit of 50 makes a wait that doesn't end fail the test instead of hanging it.
    for (; !isOver && taken < 50; ++taken) frames(1);
    EXPECT_EQ(taken, test.frames) << test.stopAt << " " << test.frame;
    clip->removeFromParent();
  }
}

TEST_F(ClipActorTest, AWaitFailsWhenTheClipLeaves) {
  auto clip = Director::runningScene()->addChild(makeClip());
  bool failed = false;
  // The listener belongs to the scene, which stays when the clip leaves.
  MovieClipObserver::simpleObserve(clip, 9).onError(Director::runningScene().get(),
                                                    [&] { failed = true; });
  frames(2);
  EXPECT_FALSE(failed);
  // The failure comes within this call, before another frame runs. The observer itself is gone a
  // frame later.
  clip->removeFromParent();
  EXPECT_TRUE(failed);
  frames(1);
  EXPECT_FALSE(Director::findActor<MovieClipObserver>());
}

}  // namespace
