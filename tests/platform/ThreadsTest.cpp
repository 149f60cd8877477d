/*
 * Checks that a frame's helpers get done while background work holds as many threads as there are
 * cores, that a helper's exception reaches the waiting caller, and that background work ends
 * before its Driver is gone.
 */
#include <gtest/gtest.h>

#include <QSemaphore>
#include <QThread>
#include <atomic>

#include "platform/driver/Driver.h"
#include "platform/time/Background.h"
#include "platform/time/Helpers.h"

namespace {

TEST(Threads, AFrameDoesNotWaitForWorkInTheBackground) {
  Driver driver;
  const int cores = QThread::idealThreadCount();
  QSemaphore begun, painted;
  int outlasted = 0;
  for (int i = 0; i < cores; ++i) {
    // Each task holds its thread until the frame is painted. If await() had to queue behind these
    // tasks, tryAcquire() would give false after ten seconds.
    auto work = [&] {
      begun.release();
      return painted.tryAcquire(1, 10'000);
    };
    Background::run(work, [&](bool hasSeenIt) { outlasted += hasSeenIt; });
  }
  begun.acquire(cores);
  Helpers::await([&] { painted.release(cores); });
  driver.run(0);
  EXPECT_EQ(outlasted, cores);
}

TEST(Threads, WhatAHelperThrowsReachesTheOneWhoWaits) {
  bool isOtherDone = false;
  EXPECT_THROW(Helpers::awaitAll({[] { throw std::bad_alloc(); }, [&] { isOtherDone = true; }}),
               std::bad_alloc);
  EXPECT_TRUE(isOtherDone);
}

TEST(Threads, TheProgramMayEndWhileItsFirstWorkInTheBackgroundRuns) {
  std::atomic<bool> isDone = false;
  {
    Driver driver;
    auto work = [&] {
      QThread::msleep(300);
      return isDone = true;
    };
    Background::run(work, [](bool) {});
  }
  EXPECT_TRUE(isDone);
}

}  // namespace
