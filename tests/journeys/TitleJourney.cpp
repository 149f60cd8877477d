#include "model/FlagId.h"
#include "platform/stage/Stage.h"
#include "scenes/room/PlainRoomScene.h"
#include "scenes/title/ProfileCard.h"
#include "support/Journey.h"

namespace {

struct TitleJourney : Journey {
  // The picture on the plain room's wall.
  const std::vector<Flaw> inRoom{{Flaw::MadeUp, "event/10th"}};
};

TEST_F(TitleJourney, ANewPlayerIsInvitedAndFindsHisRoom) {
  Player host = meet("veteran");
  launchAs("new");
  see("利用規約のご確認");
  picture("terms");
  tap("btnAccept");
  see("すぐにはじめる");
  picture("welcome");
  tap("btnStartSoon");
  see("招待してくれた");
  picture("invitation");
  tap("userId");
  type(host.id());
  picture("typing");
  type(host.id() + "\n");
  tap("btnYes");
  see("招待が成立しました");
  picture("invited");
  tap("OK");
  reach<PlainRoomScene>();
  picture("room", inRoom);
  EXPECT_EQ(player.text("own.invitedBy"), host.id());
  EXPECT_TRUE(player.hasFlag(FlagId::DONE_INPUT_INVITE));

  // The next time nobody asks him anything.
  relaunch();
  see("btnClose");
  picture("news");
  tap("btnClose");
  see("ゲストユーザーID: " + player.id());
  tap("btnStartApp");
  reach<PlainRoomScene>();
}

TEST_F(TitleJourney, AVeteranWaitsForASlowServer) {
  standIn.slow(8, "userData getSelf");
  launchAs("veteran");
  pass(4s);
  picture("waiting");
  EXPECT_FALSE(shows("はじめる"));
  see("みのり");
  picture("title");
  const Stage& stage = Stage::get();
  Ref<Node> card = driver.get("みのり");
  while (!card.as<ProfileCard>()) card = Ref<Node>(card->parent());
  EXPECT_LT(card->boundsIn(stage).right(), driver.get("logo")->boundsIn(stage).left());
  tap("はじめる");
  reach<PlainRoomScene>();
  picture("room", inRoom);
}

}  // namespace
