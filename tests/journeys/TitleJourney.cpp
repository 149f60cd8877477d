#include "helper/ad/AdBannerManager.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "scenes/contest/RoomContestTopScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/opening/OpeningScene.h"
#include "scenes/title/ProfileCard.h"
#include "support/Journey.h"
#include "support/Sight.h"

namespace {

struct TitleJourney : Journey {};

TEST_F(TitleJourney, ANewPlayerIsInvitedAndMeetsTheCreature) {
  Player host = meet("veteran");
  launchAs("new");
  see("利用規約のご確認");
  picture("terms");
  tap("btnAccept");
  see("すぐにはじめる");
  picture("welcome");
  relaunch();
  tap("btnClose");
  pass(2s);
  EXPECT_FALSE(shows("レベル 1"));  // it would look out from behind the window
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
  reach<OpeningScene>();
  EXPECT_EQ(player.text("own.invitedBy"), host.id());
  EXPECT_TRUE(player.hasFlag(FlagId::DONE_INPUT_INVITE));

  // The next time nobody asks him anything.
  relaunch();
  see("btnClose");
  see("ゲストユーザーID: " + player.id());
  picture("news");
  EXPECT_FALSE(shows("レベル 1"));
  tap("btnClose");
  see("レベル 1");
  tap("btnStartApp");
  reach<OpeningScene>();
}

TEST_F(TitleJourney, NoBannerCoversTheTermsWhileTheyAreRead) {
  auto hasBanner = [] { return AdBannerManager::instance().isShowBanner(); };
  launchAs("new", {.ads = true});
  until(hasBanner);
  tap("btnShow");
  pass(3s);
  EXPECT_FALSE(hasBanner());
  tap("closeBtn");
  until(hasBanner);
}

TEST_F(TitleJourney, ItAsksOneThingAfterTheOther) {
  launchAs("veteran", {.with = "{'notificationConfig': {'present': true}}",
                       .device = {.system = "Linux 6.1", .backgroundRestricted = true}});
  until([] { return bool(Quorbi::current()->config()->user); });
  Quorbi::current()->config()->user->facebookId = "1";
  see("btnConnect");
  EXPECT_FALSE(shows("btnDetailHelp"));
  tap("btnCancel");
  see("btnDetailHelp");
  tap("btnClose");
  tap("はじめる");
  reach<MyRoomScene>();
}

TEST_F(TitleJourney, AVeteranWaitsForASlowServer) {
  standIn.slow(8, "userData getSelf");
  QString longest = QStringLiteral("いつもありがとう！").repeated(13);
  launchAs("veteran", {.with = "{'friendMessage': '" + longest + "'}"});
  pass(4s);
  picture("waiting");
  EXPECT_FALSE(shows("はじめる"));
  see("みのり");
  picture("title");
  Sight sight;
  auto card = std::ranges::find_if(
      sight.all(), [](const Sight::Seen& seen) { return dynamic_cast<ProfileCard*>(seen.node); });
  ASSERT_NE(card, sight.all().end());
  EXPECT_LT(card->bounds().right(), sight.called("logo").at(0).bounds().left());

  // The news lead to these before the game has begun.
  push<RoomContestTopScene>();
  tap("btnClose");
  see("はじめる");
  push<Anniv10thTopScene>();
  tap("closeBtn");
  tap("はじめる");
  reach<MyRoomScene>();
  picture("room");

  // The platform no longer knows his login.
  standIn.trouble({{"body", R"({"error": {"code": 1100, "message": "?"}})"}}, "userData stroke");
  tap("キャンセル");  // of the invitation to the comic strip
  tapAt({480, 500});
  tap("btnNaderu");
  see("ログインし直すため、アプリを再起動します。");
  standIn.behave();
  tap("OK");
  tap("はじめる");
  reach<MyRoomScene>();
  EXPECT_EQ(UserData::viewer()->id, player.id());
}

}  // namespace
