/*
 * Puts one fault after another into a running game and has the random walk find each. The walk's
 * failures are gathered in an array instead of failing the test, and their joined messages must
 * hold both the complaint and the seed, which is 1 by default. Each round ends by undoing the
 * fault and restarting.
 */
#include <gtest/gtest-spi.h>

#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/time/Clock.h"
#include "support/Wanderer.h"
#include "zel/core/ZelRootSprite.h"

namespace {

struct WandererTest : Wanderer {
  QString complaintsOfAWalk(Seconds time) {
    // Stands outside the try block, so that the messages can still be read when giving up has left
    // the walk by an exception.
    testing::TestPartResultArray results;
    try {
      testing::ScopedFakeTestPartResultReporter listener(&results);
      walk({.time = time, .eventful = false});
    } catch (const testing::AssertionException&) {
      // It has given up.
    }
    QString all;
    for (int i = 0; i < results.size(); ++i) all += results.GetTestPartResult(i).message();
    return all;
  }
};

class DeadEnd : public Scene {
  bool globalTabInvisible() const override { return true; }
};

TEST_F(WandererTest, FindsFaultsThatArePutInItsWay) {
  startAs("novice");
  Ref<Scene> kept;
  Clock::Timer forger = 0;
  const struct {
    const char* complaint;
    std::function<void()> put;
    // A dead end is complained of after two minutes, so it needs a longer walk than the others.
    Seconds within = 5s;
  } faults[] = {
      {"An error has reached the door",
       [] {
         Clock::after(&Director::rootSprite(), 2, [] { throw std::runtime_error("a stone"); });
       }},
      {"Scene is closed, but something keeps it alive", [&] { kept = push<Scene>(); }},
      // Again and again, since any reply that he brings about would put it right.
      {"tolmi 12345, not",
       [&] { forger = Clock::every(app(), 0.01, [] { UserData::viewer()->tolmi = 12345; }); }},
      {"Nothing leads out of here", [&] { push<DeadEnd>(); }, 5min},
  };
  for (const auto& fault : faults) {
    fault.put();
    QString complaints = complaintsOfAWalk(fault.within);
    EXPECT_TRUE(complaints.contains(fault.complaint) && complaints.contains("The seed was 1"))
        << fault.complaint << " isn't in: " << qUtf8Printable(complaints);
    kept = nullptr;
    Clock::stop(forger);
    restart();
  }
}

}  // namespace
