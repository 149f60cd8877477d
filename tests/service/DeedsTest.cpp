#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/shop/Shop.h"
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
};

TEST_F(DeedsTest, ASlowServerGetsThemOnce) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9'}");
  for (double seconds : {5., 11.}) {
    standIn.behave();
    standIn.slow(seconds, "userData eat");
    const double begun = Clock::now();
    must(eat());
    EXPECT_LT(Clock::now() - begun, 1000 * seconds + 500);
    EXPECT_EQ(standIn.seen("tamvelo/userData eat"), 1) << seconds;
  }
}

/// The first one gets lost, and is sent again when the line is good.
TEST_F(DeedsTest, WhatHeChoseLastStays) {
  startAs("veteran", "{'items': 'あかいリボン×1 むぎわらぼうし×1 しょうじ×1'}");
  auto gear = item("はぐるま");
  Equipments room = player().equipments;
  auto idOf = [this](const char* name) { return QJsonValue(server.itemId(name)); };
  using Make = std::function<AnyFuture()>;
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
    standIn.fail(500, call);
    standIn.slow(1000, call);
    auto lost = first();
    driver.run(3);
    standIn.behave();
    must(last().withoutValue());
    must(lost.withoutValue());
    if (*field) EXPECT_EQ(server.field(field), value);
  }
  EXPECT_FALSE(player().getWishItem(gear));
  EXPECT_EQ(player().equipments.wallId, server.itemId("しょうじ"));
  must($userData().catchUp());
  EXPECT_FALSE(player().getWishItem(gear));
}

TEST_F(DeedsTest, TheNextPlayerDoesntWaitForThoseOfTheOneBefore) {
  startAs("veteran");
  standIn.slow(1000, "updateMessage");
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
  EXPECT_EQ(standIn.seen("tamvelo/userData updateMessage"), 1) << "they go out in nobody's name";
}

/// For ten minutes, and he goes on as if nothing were wrong.
TEST_F(DeedsTest, AServerThatIsDownIsLeftInPeace) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9 あかいリボン×1'}");
  auto shop = must($shop().getShop());
  standIn.behave();
  standIn.fail(503);
  for (double end = Clock::now() + 600'000; Clock::now() < end; driver.run(2)) {
    $userData().updateMessage("?");
    equip("あかいリボン");
    EXPECT_FALSE(wait(eat()));
    EXPECT_FALSE(wait($shop().buy(shop->items[0])));
  }
  EXPECT_LT(standIn.seenCalls(), 100);
  standIn.behave();
  must(eat());
}

TEST_F(DeedsTest, WhatTheServerCantBearStopsNoOther) {
  startAs("veteran", "{'items': 'あかいリボン×1'}");
  standIn.fail(500, "updateMessage");
  auto greeting = $userData().updateMessage("やあ");
  must(equip("あかいリボン"));
  EXPECT_FALSE(wait(greeting));
}

/// At a server that doesn't know calls again.
TEST_F(DeedsTest, OneSilentCallStopsNoOther) {
  startAs("veteran", "{'hungry': 5, 'items': 'ドーナツ×9'}");
  standIn.changeRules({{"versions", QJsonObject{{"doesCallsOnce", false}}}});
  restart();
  standIn.slow(1000, "userData wish");
  $userData().wish(item("はぐるま"));
  standIn.drop("updateMessage", 1);
  EXPECT_FALSE(wait($userData().updateMessage("やあ")));
  must(eat());
}

}  // namespace
