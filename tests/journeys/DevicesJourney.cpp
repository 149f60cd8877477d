#include "helper/reward/AchiveCertSignal.h"
#include "model/Master.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/work/WorkingScene.h"
#include "support/Habits.h"

namespace {

/// He also plays on another device, where he makes the calls.
struct DevicesJourney : Habits {
  void lookAway(const char* call, const char* given = "[]") {
    driver.setActive(false);
    player.call(call, given);
    skip(2min);
    driver.setActive(true);
  }
};

TEST_F(DevicesJourney, WhatHasEndedThereIsOverHere) {
  startAs("veteran", {.with = "{'mile': 500, 'fatigue': 0}"});
  player.call("tamvelo/work startWork2", "[2]");
  restart();
  reach<WorkingScene>();
  player.call("tamvelo/work cancelWork");
  skip(40min);
  reach<MyRoomScene>();

  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  restart();
  reach<TravelScene>();
  player.call("tamvelo/travel cancelTravel");
  skip(2min);
  reach<MyRoomScene>();

  player.change("{'makeItem': {'recipeId': 16001, 'endDate': '+10m'}}");
  restart();
  push(make<AtelierScene>());
  see("btnCompleteSoon");
  player.call("tamvelo/atelier cancelMakeItem");
  skip(11min);
  see("btnOsusume");
}

TEST_F(DevicesJourney, HeFindsTheCreatureWhereItIs) {
  startAs("veteran", {.with = "{'fatigue': 0, 'hungry': 10}"});
  lookAway("tamvelo/work startWork2", "[13]");
  reach<WorkingScene>();
  lookAway("tamvelo/work cancelWork");
  reach<MyRoomScene>();
  openMenu();
  lookAway("tamvelo/work startWork2", "[13]");
  reach<WorkingScene>();
  tapUntil("ButtonGoRoom");
  tap("ButtonGoRoom");
  reach<NoCharaRoomScene>();
  lookAway("tamvelo/work cancelWork");
  reach<MyRoomScene>();

  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  useFirst("btnFood");
  see("いま出かけています", 60s);
  tap("OK");
  reach<TravelScene>();
}

TEST_F(DevicesJourney, NothingIsCelebratedTwice) {
  startAs("veteran",
          {.with = "{'own': {'counter': {'bathSelf': 999}}, 'clean': 10, 'exp': 99, 'level': 5}"});
  player.call("tamvelo/userData bath", "[7000]");
  player.change("{'clean': 100}");
  const qint64 level = player.number("level");
  EXPECT_GT(level, 5);
  useFirst("btnBath");
  see("まだ、きれいです", 60s);
  tap("OK");
  reach<MyRoomScene>();
  rest();
  EXPECT_EQ(UserData::viewer()->level, level);
  EXPECT_TRUE(AchiveCertSignal::waiting().empty());
}

TEST_F(DevicesJourney, APresentThatWasReceivedThereIsInHisBag) {
  startAs("veteran");
  tap("btnMail");
  see("ホットケーキのプレゼント");
  for (const QJsonValue& letter :
       player.call("tamvelo/message getMessages", "[null, 50]").toArray()) {
    if (letter["title"] != "ホットケーキのプレゼント") continue;
    player.call("tamvelo/message open3", "[['" + letter["keyString"].toString() + "'], false]");
  }
  const int had = player.count("ホットケーキ");
  EXPECT_GT(had, 0);
  tap("ホットケーキのプレゼント");
  tap("btnReceive");
  until([&] { return UserData::viewer()->countItem(player.itemId("ホットケーキ")) == had; });
  EXPECT_EQ(player.count("ホットケーキ"), had);
}

}  // namespace
