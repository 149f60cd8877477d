/*
 * Checks what becomes of the player's deeds, such as eating, equipping, buying, discarding or
 * greeting, when the server is slow, silent, failing or loses its answers. Each test puts the test
 * server into trouble, lets the player act with or without waiting, and then looks at which deeds
 * succeed, how many calls went out and what the server holds in the end. Deeds share one line to
 * the server: its failures lead to a pause, and an answer ends it. Some tests run against a server
 * that doesn't recognize repeated calls, where the game has to keep the order by other means.
 */
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/shop/Shop.h"
#include "service/DateService.h"
#include "service/activity/AtelierService.h"
#include "service/deco/DecoService.h"
#include "service/shop/ShopService.h"
#include "support/ServiceTest.h"

namespace {

/// What he does when the server is slow, silent or down.
struct DeedsTest : ServiceTest {
  Future<> eat() { return $userData().eat(item<ItemInfoFood>("ドーナツ")).withoutValue(); }
  Future<> equip(const QString& name) {
    return $userData().equip(item<ItemInfoEquipment>(name)).withoutValue();
  }
  /// He doesn't wait for the answer.
  void discardInHaste() {
    $atelier()
        .discardMaterials({server.itemId("はぐるま")})
        .withoutValue()
        .then(quorbi.get(), [this] { ++told; }, [this] { ++told, ++failed; });
  }
  // told counts each deed that came to an end, failed just those that ended badly, so told -
  // failed have succeeded.
  int told = 0, failed = 0;
};

TEST_F(DeedsTest, ASlowServerGetsThemOnce) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9'}");
  for (double seconds : {5., 11.}) {
    // Puts the count of calls back too, so each round may expect exactly one.
    standIn.behave();
    standIn.slow(seconds, "userData eat");
    const double begun = Clock::now();
    must(eat());
    // Clock::now() counts milliseconds: the answer after 5 seconds has to be through within 5500.
    // The single call shows that the game waits and doesn't ask again.
    EXPECT_LT(Clock::now() - begun, 1000 * seconds + 500);
    EXPECT_EQ(standIn.seen("tamvelo/userData eat"), 1) << seconds;
  }
}

/// The first one gets lost, and is sent again when the line is good.
TEST_F(DeedsTest, WhatHeChoseLastStays) {
  startAs("veteran", "{'items': 'あかいリボン×1 むぎわらぼうし×1 しょうじ×1'}");
  auto gear = item("はぐるま");
  // A copy of the room as it is now. The layout sent first carries the old wall, so if it arrived
  // after the new wall, it would put the old one back.
  Equipments room = player().equipments;
  auto idOf = [this](const char* name) { return QJsonValue(server.itemId(name)); };
  using Make = std::function<AnyFuture()>;
  // Each row holds the call to disturb, a first and a last choice that contradict each other, and
  // where the server shows which one stayed.
  const std::vector<std::tuple<const char*, Make, Make, const char*, QJsonValue>> choices{
      {"equip2", [=, this] { return equip("あかいリボン"); },
       [=, this] { return equip("むぎわらぼうし"); }, "equipments.clothesId",
       idOf("むぎわらぼうし")},
      {"updateLayout", [=] { return $deco().updateLayout({}, room); },
       [=, this] { return equip("しょうじ"); }, "equipments.wallId", idOf("しょうじ")},
      {"updateMessage", [] { return $userData().updateMessage("やあ"); },
       [] { return $userData().updateMessage("またね"); }, "message", "またね"},
      {"userData wish",
       [=] { return $userData().wish(gear); },
       [=] { return $userData().removeWish(gear); },
       "",
       {}}};
  for (const auto& [call, first, last, field, value] : choices) {
    SCOPED_TRACE(call);
    // Failing and slow together: the first choice gets no good answer in the three seconds before
    // the server recovers.
    standIn.fail(500, call);
    standIn.slow(1000, call);
    auto lost = first();
    driver.run(3);
    standIn.behave();
    must(last().withoutValue());
    // The lost choice has to succeed as well, without undoing the last one.
    must(lost.withoutValue());
    if (*field) EXPECT_EQ(server.field(field), value);
  }
  // The last choice about the wish was to remove it. It must be gone at once, and must not come
  // back with a fresh record.
  EXPECT_FALSE(player().getWishItem(gear));
  EXPECT_EQ(player().equipments.wallId, server.itemId("しょうじ"));
  must($userData().catchUp());
  EXPECT_FALSE(player().getWishItem(gear));
}

TEST_F(DeedsTest, TheNextPlayerDoesntWaitForThoseOfTheOneBefore) {
  startAs("veteran");
  standIn.slow(1000, "updateMessage");
  // The second greeting waits behind the first, which gets no answer.
  auto silent = $userData().updateMessage("やあ"), waiting = $userData().updateMessage("またね");
  quorbi->disconnect();
  must(quorbi->connect());
  must($userData().getSelf());
  standIn.behave();
  const double begun = Clock::now();
  must($userData().updateMessage("はじめまして"));
  EXPECT_LT(Clock::now() - begun, 1000);
  EXPECT_FALSE(wait(silent));
  EXPECT_FALSE(wait(waiting));
  // The count starts at behave(), after the change of player. The one call is the new greeting;
  // neither old one was sent after it.
  EXPECT_EQ(standIn.seen("tamvelo/userData updateMessage"), 1) << "they go out in nobody's name";
}

/// For ten minutes, and he goes on as if nothing were wrong.
TEST_F(DeedsTest, AServerThatIsDownIsLeftInPeace) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9 あかいリボン×1'}");
  auto shop = must($shop().getShop());
  for (bool isSilent : {false, true}) {
    SCOPED_TRACE(isSilent);
    standIn.behave();
    isSilent ? standIn.slow(1000) : standIn.fail(503);
    // Runs by the clock and not by rounds, since each wait for a failure takes time of its own.
    // 600'000 milliseconds are ten minutes.
    for (double end = Clock::now() + 600'000; Clock::now() < end; driver.run(2)) {
      $userData().updateMessage("?");
      equip("あかいリボン");
      EXPECT_FALSE(wait(eat()));
      EXPECT_FALSE(wait($shop().buy(shop->items[0])));
    }
    EXPECT_LT(standIn.seenCalls(), isSilent ? 35 : 100) << "a silent one gets one at a time";
    standIn.behave();
    auto greeting = $userData().updateMessage("やあ");
    // This call has nothing to do with the greeting, but its answer shows that the server is back,
    // and the greeting must follow within a second.
    must($date().syncDate());
    const double answered = Clock::now();
    must(greeting);
    EXPECT_LT(Clock::now() - answered, 1000) << "any answer ends the pause";
  }
}

/// He doesn't wait for answers, as when he skims his letters.
TEST_F(DeedsTest, NorDoesHisHastePressIt) {
  startAs("veteran", "{'items': 'はぐるま×999'}");
  for (bool isSilent : {false, true}) {
    SCOPED_TRACE(isSilent);
    standIn.behave();  // other calls don't count
    isSilent ? standIn.slow(1000) : standIn.fail(503);
    for (int i = 0; i < 600; ++i) {
      discardInHaste();
      driver.run(1);
    }
    EXPECT_LT(standIn.seenCalls(), 100);
    standIn.behave();
    must($date().syncDate());
    // The deeds still on their way have to end first, or they would spill into the calls counted
    // in the next round.
    driver.until([&] { return !AbstractService::deeds->areUnderWay(); });
  }
}

TEST_F(DeedsTest, WhatTheServerCantBearStopsNoOther) {
  startAs("veteran", "{'items': 'あかいリボン×1'}");
  standIn.fail(500, "updateMessage");
  auto greeting = $userData().updateMessage("やあ");
  must(equip("あかいリボン"));
  EXPECT_FALSE(wait(greeting));
}

/// The first one is given up in there, and the others mustn't go with it.
TEST_F(DeedsTest, WhatHeDoesLateInALiftOutlastsIt) {
  startAs("veteran", "{'items': 'はぐるま×9'}");
  standIn.fail(503);
  discardInHaste();
  // Waits up to 30 seconds for the first deed to be given up. The seven that follow are younger
  // and have to last until the server is back: eight told, one failed.
  driver.until([&] { return failed == 1; }, 30);
  for (int i = 0; i < 7; ++i, driver.run(1)) discardInHaste();
  standIn.behave();
  driver.until([&] { return told == 8; }, 60);
  EXPECT_EQ(told, 8);
  EXPECT_EQ(failed, 1);
}

/// They keep their order, and the first one is given up in there.
TEST_F(DeedsTest, NorDoHisChoicesFailTogetherInALift) {
  startAs("veteran");
  standIn.fail(503);
  std::vector<AnyFuture> choices;
  // Two seconds lie between the choices, so when the first is given up, the others still have time
  // left.
  for (int i = 0; i < 4; ++i, driver.run(2)) choices.push_back($userData().updateMessage("やあ"));
  EXPECT_FALSE(wait(choices[0].withoutValue()));
  driver.run(1);
  standIn.behave();
  for (int i = 1; i < 4; ++i) must(choices[i].withoutValue());
}

/// As the museum does when it reports a story.
TEST_F(DeedsTest, WhatIsTriedAgainAtOnceFindsAServerThatIsBack) {
  startAs("veteran");
  standIn.fail(503);
  while (!quorbi->line.isDown()) wait($userData().updateMessage("?"));
  // The new greeting is sent from within the failure of the old one, while the line still counts
  // as down. It must go out all the same and not fail with it.
  must($userData().updateMessage("?").recover(quorbi.get(), [this] {
    standIn.behave();
    return $userData().updateMessage("やあ");
  }));
}

/// Two minutes without a net in there, and two in which the connection hangs.
TEST_F(DeedsTest, ATunnelInEachMinuteCostsHardlyAny) {
  startAs("veteran", "{'items': 'はぐるま×99'}");
  constexpr int Deeds = 80;
  for (int i = 0; i < Deeds; ++i) {
    // Twenty deeds of three seconds make a minute, and trouble lasts from the first to the
    // seventh, about 21 seconds. In the first 40 deeds the server fails, in the last 40 it is
    // silent.
    if (i % 20 == 0) i < Deeds / 2 ? standIn.fail(503) : standIn.slow(1000);
    if (i % 20 == 7) standIn.behave();
    discardInHaste();
    driver.run(3);
  }
  driver.until([&] { return told == Deeds; }, 200);
  EXPECT_LT(failed, 8);
}

/// They were on their way before anybody could know of it.
TEST_F(DeedsTest, AllThatAreUnderWayOutlastADeadLine) {
  startAs("veteran", "{'items': 'はぐるま×9'}");
  const int gear = server.itemId("はぐるま");
  standIn.slow(1000);
  std::vector<Future<>> deeds;
  for (int i = 0; i < 8; ++i) {
    deeds.push_back($atelier().discardMaterials({gear}).withoutValue());
    driver.run(2.5);
  }
  // With the 20 seconds of the loop the oldest deed has waited 45 seconds, and none may have been
  // given up.
  driver.run(25);
  standIn.behave();
  for (const Future<>& deed : deeds) must(deed);
  // Nine less eight: each deed was carried out, and none twice, though they may have been sent
  // again.
  EXPECT_EQ(server.count("はぐるま"), 1);
}

/// It was down for some minutes, and has much to do.
TEST_F(DeedsTest, WhatAServerCarriesOutSlowlyIsntToldAsFailed) {
  startAs("veteran", "{'tolmi': 100000}");
  auto shop = must($shop().getShop());
  standIn.fail(503);
  for (int i = 0; i < 8; ++i) EXPECT_FALSE(wait($userData().updateMessage("?")));
  standIn.behave();
  // The line has just been down, and now an answer takes 40 seconds. Giving up early would report
  // a failure for something that was bought.
  standIn.slow(40);
  EXPECT_TRUE(wait($shop().buy(shop->items[0]))) << "it's paid: " << server.number("tolmi");
}

/// It was never down, and he doesn't wait for its answers.
TEST_F(DeedsTest, AServerThatIsMerelySlowIsntTakenForDown) {
  startAs("veteran", "{'items': 'はぐるま×99'}");
  // With a deed every three seconds, six more are begun before the first can be answered. Such a
  // crowd mustn't look like a dead line.
  standIn.slow(20, "tamvelo/");
  constexpr int Deeds = 30;
  for (int i = 0; i < Deeds; ++i) {
    discardInHaste();
    driver.run(3);
  }
  driver.until([&] { return told == Deeds; }, 200);
  EXPECT_EQ(failed, 0);
}

/// The calls got through, but not their answers.
TEST_F(DeedsTest, TheFirstAnswerBringsTheRecordToo) {
  startAs("veteran", "{'tolmi': 100000}");
  auto shop = must($shop().getShop());
  // The server carries out the purchases, so the money in the game's record falls behind. The
  // first answer to arrive must lead to one fetch of the record, not one for each lost purchase.
  standIn.drop();
  for (int i = 0; i < 40; ++i) {
    wait($shop().buy(shop->items[i % 4]).withoutValue());
    driver.run(5);
  }
  standIn.behave();
  must($userData().updateMessage("やあ"));
  driver.run(10);
  EXPECT_EQ(player().tolmi, server.number("tolmi"));
  EXPECT_EQ(standIn.seen("tamvelo/userData getSelf"), 1);
}

TEST_F(DeedsTest, AChoiceDoesntWaitForWhatIsToldOfARefusedOne) {
  startAs("veteran", "{'items': 'あかいリボン×1'}");
  standIn.trouble(refusal(10001), "updateMessage");
  standIn.slow(0.5);
  auto refused = $userData().updateMessage("やあ");
  // After 0.7 seconds the refusal has arrived, as it takes half a second. Whatever the game asks
  // because of it mustn't hold up the ribbon.
  driver.run(0.7);
  const double begun = Clock::now();
  must(equip("あかいリボン"));
  EXPECT_LT(Clock::now() - begun, 2000);
  EXPECT_FALSE(wait(refused));
}

/// The server doesn't know calls again.
TEST_F(DeedsTest, TheLastChoiceStaysThoughAnswersCross) {
  startAs("veteran", "{'items': 'あかいリボン×1 むぎわらぼうし×1'}");
  standIn.changeRules({{"versions", QJsonObject{{"doesCallsOnce", false}}}});
  // The changed rule is among the versions, so the game starts anew to learn of it.
  restart();
  standIn.slow(4, "equip2");
  auto first = equip("あかいリボン");
  driver.run(2);
  standIn.behave();
  must(equip("むぎわらぼうし"));
  must(first);
  // The first answer was held for four seconds and can come after the second. The game's record
  // must still show what the server has.
  EXPECT_EQ(player().equipments.clothesId, server.number("equipments.clothesId"));
}

/// Here neither. The line is in doubt at the first one, and good again at the next.
TEST_F(DeedsTest, AnOlderChoiceNeverOvertakesTheLast) {
  startAs("veteran", "{'items': 'はぐるま×9'}");
  standIn.changeRules({{"versions", QJsonObject{{"doesCallsOnce", false}}}});
  restart();
  standIn.slow(1000, "userData wish");
  standIn.fail(503, "discardMaterials");
  $userData().wish(item("はぐるま"));
  discardInHaste();
  // From here on the line is in doubt, so the first greeting may be held back. The date's answer
  // then clears the line, and the second greeting mustn't pass the first.
  driver.until([&] { return failed == 1; });
  auto first = $userData().updateMessage("やあ");
  must($date().syncDate());
  must($userData().updateMessage("またね"));
  must(first);
  EXPECT_EQ(server.text("message"), "またね");
}

/// At a server that doesn't know calls again.
TEST_F(DeedsTest, OneSilentCallStopsNoOther) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9'}");
  standIn.changeRules({{"versions", QJsonObject{{"doesCallsOnce", false}}}});
  restart();
  standIn.slow(1000, "userData wish");
  $userData().wish(item("はぐるま"));
  const double begun = Clock::now();
  must($userData().updateMessage("やあ"));
  EXPECT_LT(Clock::now() - begun, 15'000);
  // One lost answer is enough here for the deed to fail, and it mustn't block the meal that
  // follows.
  standIn.drop("updateMessage", 1);
  EXPECT_FALSE(wait($userData().updateMessage("やあ")));
  must(eat());
}

}  // namespace
