#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "service/UserDataService.h"
#include "support/Journey.h"

namespace {

struct PreparedPlayerJourney : Journey {};

TEST_F(PreparedPlayerJourney, TheGameAndTheServerKnowHimAsHeIsWritten) {
  startAs("veteran", {.with = "{'tolmi': 7, 'items': 'いと×3', 'hideAdExpire': '+2h'}",
                      .date = "2024-12-24 20:00"});
  Ref<UserData> self = UserData::viewer();
  EXPECT_EQ(self->id, player.id());
  EXPECT_EQ(self->level, 40);
  EXPECT_EQ(self->maxStrokePower, 30);  // as it grows with the levels
  EXPECT_EQ(self->tolmi, 7);
  EXPECT_EQ(self->items.at(player.itemId("いと"))->num, 3);
  EXPECT_EQ(player.count("おにぎり"), 12);
  EXPECT_EQ(self->hideAdExpire.toUTC().toString("yyyy-MM-dd hh:mm"), "2024-12-24 13:00");
  EXPECT_EQ(Clock::date().time().hour(), 20);

  // His first deed brings nothing that he earned long ago.
  EXPECT_TRUE(player.call("tamvelo/userData stroke")["achievedCerts"].toArray().isEmpty());

  meet("novice").call("tamvelo/userData strokeOther", "['" + player.id() + "']");
  EXPECT_EQ(player.number("own.counter.stroked"), 951);

  ClientStatus::instance().lastSelectedStampTab = "never saved";
  player.change("{'tolmi': 8}");
  skip(24h);
  restart();
  EXPECT_EQ(UserData::viewer()->tolmi, 8);
  EXPECT_EQ(UserData::viewer()->hungry, 0);
  EXPECT_EQ(ClientStatus::instance().lastSelectedStampTab, "");

  // The new game hears his touches as the first one did: one after a pause brings his record.
  player.change("{'tolmi': 9}");
  skip(40s);
  tapAt({480, 60});
  until([] { return UserData::viewer()->tolmi == 9; });
}

}  // namespace
