/*
 * Checks where the player is sent and what is refused on the way, going by the player's record.
 * The tests put a record in place with playerWith, call TransitSceneUtil and then look at the
 * scene reached, the text shown or the value returned. Results depend on the flags and on the
 * world's clock as much as on the fields given.
 */
#include "helper/player/OwnerDataLocator.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/opening/OpeningLoadingScene.h"
#include "scenes/travel/gift/ChoiceGiftLoadingScene.h"
#include "scenes/travel/outing/TravelLoadingScene.h"
#include "scenes/work/WorkLoadingScene.h"
#include "support/Screen.h"
#include "support/World.h"
#include "util/TransitSceneUtil.h"

namespace {

struct TransitTest : ScreenTest {
  // Flag 7 is set unless other flags are asked for. Without it the player counts as still in the
  // opening, which changes the outcome of transitHome and dueLoginCampaign.
  static Ref<UserData> playerWith(const QString& fields, std::initializer_list<int> flags = {7}) {
    auto player = World::player("{'id':'me', 'items':{}, " + fields + "}");
    for (int flag : flags) player->flags.set(flag, true);
    return player;
  }

  World world;
};

TEST_F(TransitTest, HomeIsWhereTheCreatureIs) {
  startServices();
  GameClock::setSource([] { return World::now; });
  World::table<WorkInfoManager>("{'workInfoList':[{'id':1}]}");
  World::table<TravelInfoManager>("{'travelInfoList':[]}");
  // Both strings also close the brace that the work or travel field opens. The clock stands at
  // 12:00 UTC, one hour from either date.
  const QString soon = "'endDate':'2021-05-10T13:00:00Z'}",
                over = "'endDate':'2021-05-10T11:00:00Z'}";
  playerWith("'work':{'workInfoId':1," + soon);
  TransitSceneUtil::transitHome();
  reach<WorkLoadingScene>();

  // Work that is over leads to the same room as no work at all. Going home also sets the retry
  // count back and forgets whose room was visited, so both are filled in before each call.
  for (const QString& fields : {"'work':{'workInfoId':1," + over, QString("'level':3")}) {
    OwnerDataLocator::set(playerWith(fields));
    LoadingBaseScene::retryCount = 2;
    TransitSceneUtil::transitHome();
    reach<MyRoomLoadingScene>();
    EXPECT_EQ(LoadingBaseScene::retryCount, 0);
    EXPECT_FALSE(OwnerDataLocator::get());
  }

  playerWith("'travel':{'travelInfoId':1," + soon);
  TransitSceneUtil::transitHome();
  reach<TravelLoadingScene>();
  // A journey that is over doesn't lead home as finished work does: the gift has to be chosen
  // first.
  playerWith("'travel':{'travelInfoId':1," + over);
  TransitSceneUtil::transitHome();
  reach<ChoiceGiftLoadingScene>();

  // The opening comes before all, and a link waits for its end.
  playerWith("'level':1", {});
  TransitSceneUtil::directRoomAccessId = "12";
  TransitSceneUtil::transitHome();
  reach<OpeningLoadingScene>();
  EXPECT_EQ(TransitSceneUtil::directRoomAccessId, "12");
}

TEST_F(TransitTest, ACampaignIsDueOnceADayInJapanUntilItsSheetIsFull) {
  World::table<CampaignManager>("{'loginCampaigns':[{'id':1}, {'id':2}]}");
  for (const auto& campaign : Master::campaignManager()->loginCampaigns) {
    campaign->dailyBonus.resize(2);
  }
  // It is 21:00 there.
  const std::pair<const char*, int> cases[] = {
      {"", 1},
      {"[1, 1, '2021-05-09T14:59:00Z']", 1},
      {"[1, 1, '2021-05-09T15:00:00Z']", 2},
      {"[1, 2, '2021-05-01T00:00:00Z']", 2},
      {"[1, 2, '2021-05-01T00:00:00Z'], [2, 1, '2021-05-10T01:00:00Z']", 0}};
  // A stamp holds campaign id, count and time of the last one. The Japanese day began at 15:00 UTC
  // on the 9th, so a stamp of 14:59 is yesterday's and campaign 1 is due, while one of 15:00 is
  // today's and campaign 2 takes its turn. A count of 2 fills the sheet of two bonuses.
  for (const auto& [stamps, due] : cases) {
    playerWith(QString("'loginStamps':[%1]").arg(stamps));
    auto campaign = TransitSceneUtil::dueLoginCampaign();
    EXPECT_EQ(campaign ? campaign->id : 0, due) << stamps;
  }
  playerWith("'level':2", {});
  EXPECT_FALSE(TransitSceneUtil::dueLoginCampaign()) << "in the opening, whose host isn't known yet";
}

TEST_F(TransitTest, AFriendRequestMeetsTheFirstRefusalThatHolds) {
  struct Case {
    const char *player, *target, *refusal;
  };
  // The second player has no room for friends either, yet hears about クラゲぽむる, so that check comes
  // before the one for a full list.
  const Case cases[] = {
      {"'blacklistIds':['you']", "'id':'you'", "アクセスブロックしているユーザーに"},
      {"'maxFriendNum':0", "'id':'kuragepomul'", "クラゲぽむるには"},
      {"'maxFriendNum':1, 'friendIds':['a']", "'id':'you'", "ぽむる友数がいっぱいです"},
      {"'maxFriendNum':5", "'id':'you', 'userName':'ゆい'", "ゆいさんは、これ以上"}};
  auto ask = [this](const QString& target) {
    auto record = Json::read<Ref<UserData>>(json("{" + target + "}"));
    TransitSceneUtil::transitFriendRequestMessageScene(record, false)
        .then(ear.get(), [this](bool sent) { heard << (sent ? "sent" : "not"); });
    settle();
  };
  for (const Case& one : cases) {
    playerWith(one.player);
    ask(one.target);
    see(one.refusal);
    EXPECT_EQ(taken(), "not");
    tap("OK");
    EXPECT_EQ(Director::numStackScenes(), 0);
  }
  // The player of the last case is still in place and has room for 5; now the target has room too,
  // so the message scene opens. The true given to popScene becomes the answer.
  ask("'id':'you', 'maxFriendNum':5");
  Director::popScene(1, true);
  settle();
  EXPECT_EQ(taken(), "sent");
}

TEST_F(TransitTest, TheEditorOpensAfterTheFirstDecorationIsMade) {
  startServices();
  Ref<Scene> before = Director::runningScene();
  playerWith("'level':8", {34});
  TransitSceneUtil::transitLayoutDecoItemScene();
  see("レベル9以上にならないと");
  tap("OK");
  // The level is enough now, but flag 34 is missing, so the refusal has other words. Both
  // conditions must hold before the scene changes.
  playerWith("'level':9", {33});
  TransitSceneUtil::transitLayoutDecoItemScene();
  see("今はこの機能を利用できません。");
  tap("OK");
  EXPECT_EQ(Director::runningScene(), before);

  playerWith("'level':9", {34});
  TransitSceneUtil::transitLayoutDecoItemScene();
  until([&] { return Director::runningScene() != before; });
}

}  // namespace
