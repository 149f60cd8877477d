/*
 * Checks that input switches set through a TouchGuard last as long as their owner: a scene, a
 * plain object or a dialog. Several guards can hold the same switch, and working() sums up what is
 * in force after each change.
 */
#include "support/Screen.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct TouchGuardTest : ScreenTest {
  /// What works now.
  static std::string working() {
    // Each part but the last ends with a space, so "pointer " means that tab is off.
    return std::string(TouchManager::enableTouchArea() ? "areas " : "") +
           (TouchManager::enableStageTouchSignal ? "taps " : "") +
           (TouchManager::enableMouseEvent() ? "pointer " : "") +
           (Director::disableGlobalTab() ? "" : "tab");
  }
};

TEST_F(TouchGuardTest, AReplacedSceneGivesEverythingBack) {
  TouchGuard::of(Director::runningScene().get())
      .enableTouchArea(false)
      .enableStageTouchSignal(false)
      .enableMouseEvent(true)
      .disableGlobalTab(true);
  EXPECT_EQ(working(), "pointer ");
  // Keeps the old scene alive, so the switches must come back because it was replaced, not because
  // it was destroyed.
  Ref<Scene> stillHeld = Director::runningScene();
  Director::replaceScene(make<Scene>());
  driver.run(0.1);
  EXPECT_EQ(working(), "areas taps tab");
}

TEST_F(TouchGuardTest, GuardsEndInAnyOrder) {
  auto first = make<Object>(), second = make<Object>(), third = make<Object>();
  TouchGuard::of(first.get()).enableTouchArea(false);
  TouchGuard::of(second.get()).enableTouchArea(false).enableTouchArea(false);
  // The latest guard decides, so areas work although two others forbid them. Once it is released
  // they are off again until both others have ended, the second by losing its last reference.
  TouchGuard::of(third.get()).enableTouchArea(true);
  EXPECT_EQ(working(), "areas taps tab");
  TouchGuard::of(third.get()).release();
  first->dispose();
  EXPECT_EQ(working(), "taps tab");
  second = nullptr;
  EXPECT_EQ(working(), "areas taps tab");
}

TEST_F(TouchGuardTest, WhatIsSwitchedUnderABoxCountsAfterIt) {
  auto before = make<Object>();
  TouchGuard::of(before.get()).enableStageTouchSignal(false);
  TamveloDialog::showAlert("", "?");
  // Both this release and ear's new guard happen under the open box, so they show once it has
  // closed: taps are back and areas are off.
  before->dispose();
  TouchGuard::of(ear.get()).enableTouchArea(false).enableMouseEvent(false);
  EXPECT_EQ(working(), "pointer tab");
  driver.settle();
  driver.tap("OK");
  driver.settle();
  EXPECT_EQ(working(), "taps tab");
  ear->dispose();
  EXPECT_EQ(working(), "areas taps tab");
}

TEST_F(TouchGuardTest, AListHasPointerEventsWhileItIsInFront) {
  auto list = make<Scene>();
  TouchGuard::enableMouseEventWhileActive(list.get());
  auto worksAfterAFrame = [&] {
    // A scene change takes effect with the frames run here.
    driver.run(0.1);
    return TouchManager::enableMouseEvent();
  };
  Director::pushScene(list);
  EXPECT_TRUE(worksAfterAFrame());
  Director::pushScene(make<Scene>());
  EXPECT_FALSE(worksAfterAFrame());
  Director::popScene();
  EXPECT_TRUE(worksAfterAFrame());
  Director::popScene();
  EXPECT_FALSE(worksAfterAFrame());
}

}  // namespace
