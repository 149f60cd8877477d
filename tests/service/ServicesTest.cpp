/*
 * Checks how the services are wired: the address each one is reached at, the purchase service
 * chosen for a device, and the game's date, which follows the server's. start() makes the services
 * anew, so a test can change the device and call it again.
 */
#include "service/DateService.h"
#include "service/MasterService.h"
#include "service/RoomContestService.h"
#include "service/Services.h"
#include "service/purchase/AbstractPurchaseService.h"
#include "support/LinkTest.h"
#include "zel/time/GameClock.h"

namespace {

struct ServicesTest : LinkTest {
  ServicesTest() { start(); }

  // The connection is fetched again after init(), so the fixture doesn't go on with the former
  // one.
  void start() {
    Services::init(setting);
    quorbi = Quorbi::current();
  }
  // Cuts the base address off by its length, so the end point has to begin with it.
  QString placeOf(const JsonRpc& service) const {
    return service.endPoint.mid(Quorbi::appSpotUrl().size());
  }
};

TEST_F(ServicesTest, AreReachedByTheirNames) {
  EXPECT_EQ(placeOf($date()), "_jsonrpc/tamvelo/date");
  EXPECT_EQ(placeOf($master()), "_rest/tamvelo/master");
  EXPECT_EQ(placeOf(*$roomContest().roomPhoto()), "_rest/tamvelo/roomPhoto");

  for (auto [system, store] : {std::pair("Desktop", "DebugPurchaseService"),
                               std::pair("Linux 4.9", "AndroidPurchaseService"),
                               std::pair("iPhone OS 15", "IosPurchaseService")}) {
    // Must come before start(), which chooses the purchase service by the system.
    Device::set({.system = system});
    start();
    EXPECT_EQ($purchase().className(), store);
    EXPECT_EQ(placeOf($purchase()), "_jsonrpc/tamvelo/purchase3");
  }
}

TEST_F(ServicesTest, TheGamesDateIsTheServers) {
  // Tells how many milliseconds the game's clock is ahead of the device's.
  auto now = [] { return Clock::date().msecsTo(GameClock::now()); };
  EXPECT_EQ(now(), 0);
  standIn.setDate(Clock::date().addDays(3));
  standIn.slow(5, "getDateTime");
  qint64 asked = Clock::epochMs();
  auto date = wait($date().syncDate());
  ASSERT_TRUE(date);
  // The answer is slowed down, and still the lead is the server's date minus the moment of asking,
  // not the moment of the answer.
  EXPECT_EQ(now(), date->toMSecsSinceEpoch() - asked);
  EXPECT_NEAR(now(), 3 * 86'400'000, 10'000);

  qint64 before = now();
  standIn.behave();
  // Neither an answer without a date nor an error may move the clock; the lead stays as the last
  // good answer left it.
  standIn.trouble({{"body", R"({"jsonrpc":"2.0","id":1,"result":null})"}}, "getDateTime");
  EXPECT_FALSE(wait($date().syncDate()));
  standIn.fail(500, "getDateTime");
  EXPECT_FALSE(wait($date().syncDate()));
  EXPECT_EQ(now(), before);
}

}  // namespace
