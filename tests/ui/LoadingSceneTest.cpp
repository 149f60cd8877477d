/*
 * Checks how a loading scene shows progress, times out, reports failures and tries again, and then
 * how popups are chosen and spaced. The load itself is a stub whose futures the test completes or
 * fails by hand, while simulated time decides when the scene gives up. The number of retries is
 * static and outlives a scene, so tests that start several scenes in a row see it grow. What
 * happens is noted as words in the fixture's list, where "told" is an error, "retry" another try
 * and "last" the end of trying.
 */
#include "helper/ad/AdConfig.h"
#include "model/PerRun.h"
#include "model/player/FlagId.h"
#include "platform/stage/Stage.h"
#include "scenes/common/LoadingBaseScene.h"
#include "support/Screen.h"
#include "support/World.h"
#include "ui/GlobalTab.h"
#include "ui/popup/PopupManager.h"

namespace {

class Load : public LoadingBaseScene {
 public:
  // Keeps a reference to the list, which therefore has to outlive the scene.
  explicit Load(QStringList& heard, bool canRetry = true) : heard_(heard), canRetry_(canRetry) {}

  Completer<ParallelValues> parts;
  Completer<> floor;
  bool canBeDrawn = true;
  // Tests fill this after the scene has started, which works because the steps are fetched only
  // once the load is complete.
  std::vector<std::function<void()>> steps;
  QString notes() const { return ftfInfoLeft->text(); }
  using LoadingBaseScene::sigError;

 private:
  AnyFuture load() override {
    // The name given here appears in the notes when this part is done, even though load() returns
    // a different future.
    createFuture(floor.future(), "ゆか");
    return parts.future();
  }
  Steps preparations() override { return steps; }
  void onCompleteLoad() override {
    // Thrown after the data has arrived, so that a failure while building the screen takes the
    // same way as a failed load.
    if (!canBeDrawn) throw std::invalid_argument("too large");
    heard_ << "complete";
  }
  bool retry() override {
    if (canRetry_) heard_ << "retry";
    // False tells the scene that another try is impossible, and it ends at once with the signal
    // for the last one.
    return canRetry_;
  }

  QStringList& heard_;
  bool canRetry_;
};

struct LoadingSceneTest : ScreenTest {
  Ref<Load> start(bool canRetry = true) {
    auto scene = make<Load>(heard, canRetry);
    scene->sigMAXRetry.add(ear.get(), [this] { heard << "last"; });
    scene->sigError.add(ear.get(), [this] { heard << "told"; });
    Director::replaceScene(scene);
    driver.run(0.1);
    return scene;
  }
};

TEST_F(LoadingSceneTest, ShowsHowFarItIsAndGoesOn) {
  auto scene = start();
  scene->parts.setProgress(0.999);
  // The share is cut off, not rounded, so 100% is not shown before the load is really complete.
  EXPECT_TRUE(driver.shows("読み込み中 99%"));
  scene->floor.complete();
  EXPECT_EQ(scene->notes(), "ゆかの読み込み完了\n");
  // Together with the 0.1 from start() this is 14.8 seconds, just short of the 15 after which the
  // scene gives up. The 20 seconds that follow show that the limit no longer applies once the load
  // is complete.
  driver.run(14.7);
  scene->parts.complete(ParallelValues());
  EXPECT_TRUE(driver.shows("読み込み中 100%"));
  driver.run(0.1);
  EXPECT_EQ(taken(), "");
  driver.run(20);
  EXPECT_EQ(taken(), "complete");
}

TEST_F(LoadingSceneTest, EachPreparationHasAFrameOfItsOwnWithinTheWait) {
  auto scene = start();
  scene->steps.assign(3, [this] { heard << "step"; });
  Stage::get().sigDrawn.add(ear.get(), [this] { heard << "frame"; });
  scene->parts.complete(ParallelValues());
  driver.run(0.21);
  QString story = taken();
  // Only a part of the story is compared, as other frames may be drawn before the first step.
  EXPECT_TRUE(story.contains("step frame step frame step frame complete")) << qPrintable(story);
}

TEST_F(LoadingSceneTest, WhatCannotBeDrawnIsAFailedLoad) {
  auto scene = start();
  scene->canBeDrawn = false;
  scene->parts.complete(ParallelValues());
  see("通信に失敗しました");
  tap("OK");
  pass(15s);
  EXPECT_EQ(taken(), "told retry");
}

TEST_F(LoadingSceneTest, TriesAgainAndInTheEndLetsThePlayerOut) {
  // Each round starts a new scene, and the count kept between them makes the third failure the
  // last.
  for (const char* expected : {"retry", "retry", "last"}) {
    start();
    driver.setActive(false);  // its time stands still
    driver.run(60);
    driver.setActive(true);
    // 14.6 seconds of active time have passed by now, and the 0.6 below lead past 15. Had the
    // minute in the background counted, the scene would have given up long ago.
    driver.run(14.5);
    EXPECT_EQ(taken(), "");
    EXPECT_FALSE(GlobalTab::instance().enable());
    driver.run(0.6);
    EXPECT_EQ(taken(), expected);
  }
  EXPECT_TRUE(GlobalTab::instance().enable());
  // Without this the count left by the loop could be the reason for "last" instead of the refused
  // retry.
  LoadingBaseScene::retryCount = 0;
  start(/*canRetry=*/false);
  driver.run(15);
  EXPECT_EQ(taken(), "last");
}

TEST_F(LoadingSceneTest, AFailureIsToldOnceAndNotWaitedOut) {
  for (const char* expected : {"retry", "retry", "last"}) {
    auto scene = start();
    // Drops the "told" of start(), so that only the outcome is left to compare.
    scene->sigError.removeAll();
    scene->parts.completeError(Error("かべがない"));
    see("かべがない");
    tap("OK");
    // Well below 15 seconds, as a known failure shortens the wait.
    pass(5.5s);
    EXPECT_EQ(taken(), expected);
    EXPECT_FALSE(Director::isShowingTamveloDialog());
  }
  EXPECT_TRUE(GlobalTab::instance().enable());
}

TEST_F(LoadingSceneTest, WhoIsTriedForEverSaysSoNowAndThen) {
  for (int round = 1; round <= 3; ++round) {
    start();
    // With the count at zero there is never a last try, so the box of the third round is the only
    // sign of trouble. The retry waits until it is answered.
    LoadingBaseScene::retryCount = 0;  // as the way home does
    pass(15s);
    if (round == 3) {
      EXPECT_EQ(taken(), "");
      see("通信に失敗しました");
      tap("OK");
    }
    EXPECT_EQ(taken(), "retry");
  }
}

TEST_F(LoadingSceneTest, SaysWhatFailed) {
  auto failed = [](const char* words) { return make<ParallelResult>(Error(words)); };
  // One of the four results succeeded and two carry the same words, which leaves two boxes, shown
  // one after the other.
  Error both(Error::Kind::General, "", 0,
             ValueList{failed("ゆかがない"), make<ParallelResult>(std::any()), failed("かべがない"),
                       failed("ゆかがない")});
  start()->parts.completeError(both);
  EXPECT_EQ(taken(), "told");
  for (const char* words : {"かべがない", "ゆかがない"}) {
    driver.run(0.5);
    EXPECT_TRUE(driver.shows(words));
    driver.tap("OK");
    driver.run(0.1);
  }
  EXPECT_FALSE(Director::isShowingTamveloDialog());

  auto covered = start();
  Director::pushScene(make<Scene>());
  driver.run(0.1);
  covered->parts.completeError(both);
  // A scene lying under another one keeps its failures to itself.
  EXPECT_FALSE(Director::isShowingTamveloDialog());
}

using Kind = PopupChoice::Kind;
using To = PopupChoice::Destination;

TEST(PopupChoice, LeavesAtMostOneThatFits) {
  World world;
  auto choose = [](To to) { return PopupChoice::choose(to); };
  auto player = World::player("{'items':{},'level':9,'fatigue':30}");
  // Each choice is remembered and changes the next one, so the order of these lines matters: the
  // same request for Work gives None, Ad, FatigueRecovery and Ad in turn.
  EXPECT_EQ(choose(To::Work), Kind::None);  // the first chance of all
  EXPECT_EQ(choose(To::Work), Kind::Ad);
  EXPECT_EQ(choose(To::VisitOnStrokeTour), Kind::None);
  player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  AdConfig::insentive = true;
  EXPECT_NE(choose(To::Visit), Kind::Fourkoma);
  EXPECT_EQ(choose(To::Home), Kind::Fourkoma);
  EXPECT_EQ(choose(To::Work), Kind::FatigueRecovery);
  EXPECT_EQ(choose(To::Work), Kind::Ad);
  // Clears what is remembered for one run, so the comic is offered at home a second time.
  beginNextRun();
  EXPECT_EQ(choose(To::Home), Kind::Fourkoma);
  EXPECT_EQ(choose(To::Work), Kind::None);
}

TEST(PopupManager, ShowsTheOldestAndThenWaits) {
  Driver driver;
  struct Note : Popup {
    Future<> show() override {
      ++shown;
      return Futures::success();
    }
    int shown = 0;
  };
  auto first = make<Note>(), second = make<Note>();
  EXPECT_FALSE(PopupManager::isNeedShow());
  PopupManager::addPopup(first);
  PopupManager::addPopup(second);
  EXPECT_TRUE(PopupManager::isNeedShow());
  PopupManager::showNextPopup();
  // Packs both counts into one number: 10 is the first shown once and the second not at all, 11
  // would be both.
  EXPECT_EQ(first->shown * 10 + second->shown, 10);
  // The second popup is still queued, but held back for a time that ends between 39 and 41 seconds
  // after the first.
  driver.run(39);
  EXPECT_FALSE(PopupManager::isNeedShow());
  driver.run(2);
  EXPECT_TRUE(PopupManager::isNeedShow());
  PopupManager::removeAllPopup();
  EXPECT_FALSE(PopupManager::isNeedShow());
}

}  // namespace
