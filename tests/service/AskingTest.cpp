/*
 * Counts how often the game asks the server for what it only reads: the player's record, the shop
 * and the page of friends. The fixture loads the shops and layouts first, so there is something to
 * refresh, and the tests then set limits on the calls while the server is down, slow or loses an
 * answer.
 */
#include "model/player/UserData.h"
#include "service/activity/WorkService.h"
#include "service/deco/DecoService.h"
#include "service/shop/BottaShopService.h"
#include "service/shop/ShopService.h"
#include "support/ServiceTest.h"

namespace {

/// How often the game asks for what it only reads.
struct Asking : ServiceTest {
  void SetUp() override {
    startAs("veteran");
    must($shop().getShop());
    must($botta().getShop());
    must($deco().getLayouts());
    // Also puts the counts back, so the loading above doesn't count.
    standIn.behave();
  }
  int records() const { return standIn.seen("tamvelo/userData getSelf"); }
  int shops() const { return standIn.seen("tamvelo/shop getShop"); }
};

TEST_F(Asking, AServerThatIsDownIsLeftInPeaceAndFoundAgain) {
  must($work().startWork(*Master::getWorkInfoById(1)));
  server.change("{'work': {'workInfoId': 1, 'endDate': '+1m'}}");
  must($userData().catchUp());
  standIn.fail(503);
  $userData().giveFirstName(&UserData::pomulName, "もち");
  constexpr int Looks = 15;  // in ten minutes
  for (int i = 0; i < Looks; ++i) {
    $userData().catchUp();  // the first tap after a pause
    // Pauses of 38 to 42 seconds, 40 on average, so 15 of them make 600 seconds.
    driver.run(38 + i % 5);
  }
  EXPECT_LT(standIn.seenCalls(), 100);
  EXPECT_GE(records(), Looks) << "his tap tries at once";

  standIn.behave();
  server.change("{'tolmi': 7}");
  driver.run(330);
  EXPECT_EQ(player().tolmi, 7);
  // The name was given while each call failed; it has to be kept and sent later.
  EXPECT_EQ(server.text("pomulName"), "もち");
  EXPECT_LE(records(), 2) << "not many times at once";
}

TEST_F(Asking, WhoPlaysOnWhileItIsOnItsWayBringsOneQuestionForEachDeed) {
  standIn.slow(1);
  $userData().catchUp();
  auto page = $userData().getFriends();
  constexpr int Deeds = 10;
  for (int i = 0; i < Deeds; ++i) {
    driver.run(0.7);
    must($userData().updateMessage(QString::number(i)));
  }
  driver.run(5);
  EXPECT_TRUE(wait(page));
  EXPECT_LE(records(), Deeds + 1);
  EXPECT_LE(standIn.seen("tamvelo/userData getFriends"), Deeds + 1);
  EXPECT_EQ(shops(), 1) << "when the record has come";
}

/// Many servers do so after five seconds, and a call may take one just then.
TEST_F(Asking, AnIdleConnectionThatEndsCostsNoAnswer) {
  standIn.drop("getFriends", 1);
  must($userData().getFriends());
}

TEST_F(Asking, ThePageThatEndsAPauseTakesOneAnswer) {
  standIn.slow(0.5, "getFriends");
  auto page = $userData().getFriends();
  // Lets the page's request go out before the record is asked for, which would otherwise refresh
  // the page with a second call.
  driver.run(0.01);
  $userData().catchUp();
  must(page);
  EXPECT_EQ(standIn.seen("tamvelo/userData getFriends"), 1);
}

}  // namespace
