#include "helper/ad/AdBannerManager.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/ClientConfig.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "scenes/collab/CollabTopScene.h"
#include "scenes/contest/RoomContestTopScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/opening/OpeningScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/title/ProfileCard.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "support/Journey.h"
#include "support/Sight.h"
#include "ui/InfomationWindow.h"
#include "util/TransitSceneUtil.h"

namespace {

struct TitleJourney : Journey {
  static constexpr double Contest = 284, Collaboration = 372;  // where the news have their links

  int stamps() { return player.field("loginStamps").toArray().at(0).toArray().at(1).toInt(); }
  /// As soon as they show.
  void followNews(double y) {
    ClientConfig::instance().showInfoOnceADay = false;
    until([] { return InfomationWindow::isShowing(); });
    settle();
    Driver::dragNative({200, y}, {200, y});
  }
};

TEST_F(TitleJourney, ANewPlayerIsInvitedAndMeetsTheCreature) {
  Player host = meet("veteran");
  launchAs("new");
  see("利用規約のご確認");
  picture("terms");
  tap("btnAccept");
  see("すぐにはじめる");
  picture("welcome");
  relaunch();
  followNews(Contest);  // which leads him past no question
  see("ゲームをはじめてから");
  pass(2s);
  EXPECT_FALSE(shows("レベル 1"));  // it would look out from behind the window
  tap("btnStartSoon");
  see("招待してくれた");
  TransitSceneUtil::directRoomAccessId = host.id();
  away(1s);
  pass(3s);
  picture("invitation");  // the friend's link waits for the answer
  TransitSceneUtil::directRoomAccessId.clear();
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

TEST_F(TitleJourney, AFriendsLinkWaitsForTheTermsAndPassesNoStamp) {
  Player host = meet("novice");
  auto follow = [&] {
    TransitSceneUtil::directRoomAccessId = host.id();
    away(1s);
    pass(3s);
  };
  auto isThere = [&] {
    return OwnerDataLocator::get() && OwnerDataLocator::get()->id == host.id();
  };
  standIn.slow(9, "userData getSelf");
  launchAs("veteran", {.with = "{'kiyakuVersion': 0}", .loginCard = true});
  followNews(Contest);
  follow();  // which he wants more by now
  EXPECT_FALSE(shows("btnAccept"));
  see("btnAccept");
  follow();
  EXPECT_FALSE(isThere());
  tap("btnAccept");
  reach<LoginBonusScene>();
  passTitle();
  until(isThere);
  EXPECT_EQ(stamps(), 1);

  skip(24h);
  relaunch();
  see("btnStartApp");
  follow();
  until(isThere);
  tap("キャンセル");  // he is asked to judge a photo
  tap("btnHome");
  reach<LoginBonusScene>();
  follow();  // before the stamp is on the card
  until(isThere);
  EXPECT_EQ(stamps(), 1);
  tap("btnHome");
  passTitle();
  reach<MyRoomScene>();
  EXPECT_EQ(stamps(), 2);
}

TEST_F(TitleJourney, LinksOfTheNewsWaitForTheTermsAndLeadBack) {
  standIn.slow(9, "userData getSelf");
  launchAs("veteran", {.with = "{'kiyakuVersion': 0}", .loginCard = true});
  followNews(Contest);
  see("btnAccept");
  pass(3s);
  tap("btnAccept");
  reach<RoomContestTopScene>();
  tap("btnClose");
  see("btnStartApp");

  // He signs in by Facebook alone, of which the title warns when he is back.
  relaunch();
  followNews(Collaboration);
  reach<CollabTopScene>();
  Quorbi::current()->config()->user->facebookId = "1";
  tap("closeBtn");
  tap("btnCancel");

  // From the poster's room he gets home by way of the day's stamp.
  push<RoomContestTopScene>();
  tap("ランキング");
  tap("総合");
  tap("1位 やねうらのひだまり");
  tap("btnGoRoom");
  reach<OtherUserRoomScene>();
  tap("キャンセル");  // he is asked to judge a photo
  EXPECT_EQ(stamps(), 0);
  tap("btnHome");
  passTitle();
  reach<MyRoomScene>();
  EXPECT_EQ(stamps(), 1);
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
  see("はじめる");

  // The platform no longer knows his login.
  const QJsonObject refusal{{"body", R"({"error": {"code": 1100, "message": "?"}})"}};
  push<RoomContestTopScene>();
  standIn.trouble(refusal, "roomContest");
  tap("ランキング");
  tap("OK");  // the page has failed
  standIn.behave();
  see("ログインし直すため、アプリを再起動します。");
  tap("OK");
  tap("はじめる");
  reach<MyRoomScene>();
  picture("room");
  standIn.trouble(refusal, "userData stroke");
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

TEST_F(TitleJourney, ItsSecondTrySignsHimInAnew) {
  startAs("veteran");
  auto refuse = [this](const char* error) {
    standIn.behave();
    standIn.slow(0.3);
    standIn.trouble({{"body", QString("{\"error\": %1}").arg(error)}, {"times", 1}},
                    "people getSelf");
  };
  refuse(R"({"code": 1100, "message": "?"})");
  restart();
  EXPECT_EQ(UserData::viewer()->id, player.id());

  // The platform has deleted his account, so he is new.
  refuse(R"({"code": -32603, "message": "?", "data": "No entity: Person"})");
  relaunch();
  see("すぐにはじめる");
  EXPECT_NE(UserData::viewer()->id, player.id());
}

}  // namespace
