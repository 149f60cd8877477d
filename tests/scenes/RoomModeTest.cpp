/*
 * Checks the queue that decides which room mode comes next, and the frame-rate watcher that
 * reports latency. Modes are pushed into a static queue and drained by class name, so order,
 * duplicates and held-back modes show in one string.
 */
#include <gtest/gtest.h>

#include "helper/player/OwnerDataLocator.h"
#include "model/PerRun.h"
#include "scenes/room/FpsChecker.h"
#include "scenes/room/modes/BlankMode.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScriptMode.h"

namespace {

struct BlankerMode : BlankMode {};
struct LastMode : BlankMode {
  int priority() const override { return -1000; }
};

struct RoomModeTest : testing::Test {
  // The queue and the room owner are static state that outlives a fixture, so both are put back
  // here. Otherwise modes left waiting would reach the next test.
  ~RoomModeTest() override {
    beginNextRun();
    OwnerDataLocator::set(nullptr);
  }
  template <class... Modes>
  void push() {
    (RoomModeQueue::push(make<Modes>()), ...);
  }
  std::string drain() {
    QStringList names;
    while (RoomModeQueue::hasElements()) names << RoomModeQueue::shift()->asObject().className();
    return names.join(' ').toStdString();
  }
};

TEST_F(RoomModeTest, ModesWaitByPriorityThenInTheOrderOfAskingAndNoClassTwice) {
  push<LastMode, BlankerMode>();
  // Derived classes count for has, yet the BlankMode pushed next is still queued: duplicates are
  // judged by exact class.
  EXPECT_TRUE(RoomModeQueue::has<BlankMode>());
  push<BlankMode, ScriptMode, BlankerMode, LevelupMode>();
  EXPECT_EQ(drain(), "LevelupMode ScriptMode BlankerMode BlankMode LastMode");
}

TEST_F(RoomModeTest, WhatIsMeantForHomeWaitsThroughAVisit) {
  OwnerDataLocator::set(make<UserData>());
  push<LevelupMode, BlankMode>();
  EXPECT_EQ(drain(), "BlankMode");
  EXPECT_FALSE(RoomModeQueue::shift());
  OwnerDataLocator::set(nullptr);
  EXPECT_EQ(drain(), "LevelupMode");
}

TEST_F(RoomModeTest, OneSlowSecondAmongThreeIsALatency) {
  struct Case {
    std::vector<int> frames;  // of each second, without its last
    int latencies;
  };
  for (const Case& one :
       {Case{{20, 15, 22}, 0}, {{14, 20}, 0}, {{14, 20, 21, 22}, 1}, {{20, 21, 22, 14}, 1}}) {
    auto checker = make<FpsChecker>();
    int latencies = 0;
    checker->sigLatency.add(checker.get(), [&] { ++latencies; });
    for (int frames : one.frames) {
      // For 20 frames, 21 updates of 1/20.5 make 1.02 seconds, so the last update crosses the
      // second.
      for (int i = 0; i <= frames; ++i) checker->update(1 / (frames + 0.5));
    }
    EXPECT_EQ(latencies, one.latencies) << testing::PrintToString(one.frames);
  }
}

}  // namespace
