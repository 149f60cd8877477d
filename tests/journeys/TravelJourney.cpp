/*
 * Sends a player on outings and brings him home again: from the airport by way of his companions
 * to the outing, then to the choice of souvenirs and back to his room. Some tests walk the whole
 * way, others start from a record made by onOuting, and skip moves the clock to the end of the
 * outing. Between these steps they put restarts, failing requests, cancelled ads and ends that
 * come at an awkward moment. Screens show what the player is told, `player` what was recorded, and
 * ChoicedGift keeps the picks while scenes change.
 */
#include <QJsonArray>

#include "model/Master.h"
#include "model/PerRun.h"
#include "model/player/FlagId.h"
#include "platform/ads/PracticeAds.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "scenes/message/MessageScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/ChoicedGift.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/travel/airport/ChoiceTravelMemberScene.h"
#include "scenes/travel/gift/ChoiceGiftLoadingScene.h"
#include "scenes/travel/gift/SelectGiftItemScene.h"
#include "scenes/travel/outing/MemoryTravelScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "script/ScriptRuntime.h"
#include "service/Valentine2018Service.h"
#include "service/activity/TravelService.h"
#include "service/social/NoFriendMemberHelper.h"
#include "support/Detour.h"
#include "support/Habits.h"
#include "ui/item/ItemIconButton.h"
#include "util/TransitSceneUtil.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

const Detour toAirport("airport", [] { TransitSceneUtil::transitAirportScene(); });

struct TravelJourney : Habits {
  void goToAirport() {
    goTo("btnAirport");
    reach<AirPortScene>();
  }

  /// A veteran's record with an outing to the beach, on which six different things were found.
  static QString onOuting(const QString& end, const QString& more = {}) {
    // `more` lands inside the travel object, so it has to begin with a comma, as in ", 'friend1':
    // 'yui'". `end` is relative to now: "+10m" is still to come, "-1m" already over. かいがら is
    // listed twice, so that two members can each be given one.
    return "{'travel': {'travelInfoId': 1, 'giftBagSize': 1, 'endDate': '" + end +
           "', 'giftCandidates': ['@かいがら', '@かいがら', '@どんぐり', '@さとう', '@はぐるま', '@ろうそく']" +
           more + "}}";
  }
};

}  // namespace

TEST_F(TravelJourney, FromTheAirportToTheSouvenirs) {
  startAs("veteran", {.with = "{'mile': 10, 'fatigue': 40}"});
  // Four points short of the next level, so that this single outing brings the level-up seen at
  // the end. The need is read from the running game, which is why the record can only be changed
  // after the start.
  int nearlyFull = UserData::viewer()->travelNeedExp - 4;
  player.change(QString("{'travelExp': %1}").arg(nearlyFull));
  goToAirport();
  see("無料おでかけ！");
  picture("airport");
  tap("きらきら山");
  see("今はおでかけできません");
  EXPECT_FALSE(canTap("btnGoByMile"));
  picture("schedule");
  tap("btnMore");
  see("きらきら山のスケジュール");
  tap("btnClose");
  tap("btnClose");
  tap("おかしの国");
  EXPECT_FALSE(shows("btnMore"));
  tap("btnGoByMile");
  see("マイルがたりません。");
  tap("OK");
  tap("cursorRight");
  see("2 / 2");
  EXPECT_FALSE(shows("クラゲ海岸"));
  tap("cursorLeft");
  tap("クラゲ海岸");
  see("1分");
  picture("panel");

  tap("gifts");
  see("クラゲ海岸で入手できるおみやげ");
  tap(Director::runningScene().as<SelectItemBaseScene>()->buttons()[0]);
  see("かいがら");
  picture("souvenirs");
  tap("closeBtn");

  tap("btnGoByMile");
  reach<ChoiceTravelMemberScene>();
  picture("companions");
  tap("slot2");
  see("2人めのおでかけ同行者を選んでください");
  see("ほしいもの: かいがら");
  picture("candidates");
  tap("ひなた");
  see("レベル9未満のユーザーは、おでかけできません。");
  tap("OK");
  tap("みなと");
  // Held before btnSelect leaves the scene, because the first companion was filled in without a
  // choice and his id is known only from here. It is compared with the recorded travel below.
  auto record = reach<ChoiceTravelMemberScene>()->data.toObject<ChoicedTravel>();
  tap("btnSelect");
  see("いってきまーす");
  pass(0.5s);
  glimpse("departure");
  reach<TravelScene>();
  EXPECT_FALSE(Director::disableGlobalTab());
  EXPECT_EQ(player.number("mile"), 0);
  EXPECT_EQ(player.text("travel.friend1"), record->users[0]->id);
  EXPECT_EQ(player.text("travel.friend2"), "minato");
  see("帰宅 12:01");
  // The talk may open with either sentence, so both count.
  until([&] { return shows("うみだー！") || shows("かいがら、みつけた"); });
  pass(0.5s);
  glimpse("outing");

  tap("btnCamera");
  pass(2s);  // they go on talking behind it
  glimpse("photo");
  tap("closeBtn");

  tap("btnGoRoom");
  reach<NoCharaRoomScene>();
  tap("btnHome");
  reach<TravelScene>();

  // The first tap on a faded screen only wakes it, and an end in the mailbox waits.
  QPointF mail = placeOf("btnMail");
  // Long enough for the screen to fade. The button's place was taken beforehand, and the 0s below
  // demands that the scene is still the same right after the tap.
  pass(6s);
  tapAt(mail);
  pass(0.5s);
  reach<TravelScene>(0s);
  tap("btnMail");
  reach<MessageScene>();
  // The outing ends while the mailbox is open. The mailbox has to stay, and only popScene may lead
  // on to the souvenirs.
  skip(31min);
  pass(1s);
  reach<MessageScene>(0s);
  Director::popScene();

  reach<ChoiceGiftScene>();
  see("どれがいい？");
  pass(0.5s);
  glimpse("choice");
  giveSouvenir("btnOwn1");
  // Only one slot is filled so far, so completing must be refused.
  tap("btnComplete");
  see("全員のおみやげを選んでください。");
  tap("OK");
  tap("btnMember1");
  pick();
  picture("picker");
  tap("btnChoice");
  giveSouvenir("btnMember2");
  // After a question this gives the player a second slot of his own, btnOwn2.
  tap("btnAdd");
  tap("はい");
  giveSouvenir("btnOwn2");
  picture("chosen");
  // Name and count are taken before btnComplete hands the things out. Later the count need only be
  // greater, not greater by one, since both of his own slots may hold the same thing.
  QString mine = ChoicedGift::instance().getViewerItem(0)->name;
  int had = player.count(mine);
  tap("btnComplete");

  reach<MyRoomScene>();
  see("おみやげ！");
  pass(2s);
  glimpse("return");
  EXPECT_GT(player.count(mine), had);
  tapUntil("levelComponent");
  see("おでかけレベルアップ!");
  pass(1s);
  glimpse("level");
  seeNo("levelComponent");
  EXPECT_EQ(player.number("travelLevel"), 7);
}

TEST_F(TravelJourney, EachCompanionGetsWhatWasMeantForHimAfterARestart) {
  startAs("veteran");
  Player stranger = meet("veteran");
  // Only friend2 is set, so the first companion is the helper whose name is expected below. The
  // game learns of the change through the restart.
  player.change(onOuting("+10m", ", 'friend2': '" + stranger.id() + "'"));
  restart();
  reach<TravelScene>();
  skip(1h);
  restart();
  reach<ChoiceGiftScene>();
  EXPECT_EQ(textOf("tfName1"), "お助けぽむる");
  giveSouvenir("btnOwn1", "かいがら");
  giveSouvenir("btnMember1", "かいがら");
  giveSouvenir("btnMember2", "さとう");
  giveSouvenir("btnMember2", "はぐるま");
  // Six candidates less three picks leave 3. The second gift to btnMember2 took the place of the
  // first, so さとう can be chosen again.
  EXPECT_EQ(ChoicedGift::instance().choicableCandidatesAsArray().size(), 3u);

  // The picks wait for him.
  tap("btnShop");
  reach<ShopTopScene>();
  tap("btnHome");
  tap("btnComplete");
  reach<MyRoomScene>();
  QJsonArray letters = stranger.call("tamvelo/message getMessages", "[null, 10]").toArray();
  EXPECT_EQ(letters.at(0)["title"].toString(), "おでかけのおみやげ");
  // The last pick for his slot counts: はぐるま, not さとう.
  EXPECT_EQ(letters.at(0)["items"][0][0].toInt(), player.itemId("はぐるま"));
}

TEST_F(TravelJourney, AFreeOutingIsAnnouncedOnceGrantedAndComesBackWhenBrokenOff) {
  startAs("veteran");
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  goToAirport();
  tap("miniKurage");
  tap("btnCancel");
  seeNo("無料おでかけができるようになりました", 1s);
  // The ad is watched to its end but the grant fails, so the player must see an error and no
  // announcement. Only the second try, with the server behaving, may announce the outing.
  standIn.fail(500, "useFushigi");
  tap("miniKurage");
  picture("free_offer");
  tap("btnWatch");
  see("OK");
  EXPECT_FALSE(shows("無料おでかけができるようになりました"));
  tap("OK");
  standIn.behave();
  tap("miniKurage");
  tap("btnWatch");
  see("無料おでかけができるようになりました");
  tap("OK");

  tap("クラゲ海岸");
  tap("btnGoFree");
  reach<ChoiceTravelMemberScene>();
  tap("btnSelect");
  tap("btnSkip");
  reach<TravelScene>();
  EXPECT_TRUE(player.field("travel.freeTravel").toBool());

  tap("btnCancel");
  tap("はい");
  tapUntil("呼んでない");
  tap("btnSkip");
  seeNo("呼んでない");
  // Broken off, the outing is gone from the record and the free one can be used again.
  EXPECT_EQ(player.number("travel.travelInfoId"), 0);
  EXPECT_TRUE(UserData::viewer()->enableFreeTravel);
}

TEST_F(TravelJourney, WhatClosesOrEndsMeanwhileIsNoReasonToRestart) {
  startAs("veteran", {.date = "2025-06-11 05:59"});
  goToAirport();
  tap("きらきら山");
  settle();
  // The panel was opened at 05:59 and the button is tapped at 06:01, when the destination has
  // closed. A refusal in words is expected, after which the same airport still serves for another
  // destination.
  skip(2min);
  tap("btnGoByMile");
  see("そこへは、いまはおでかけできません。");
  tap("OK");
  tap("クラゲ海岸");
  tap("btnGoByMile");
  tap("btnSelect");
  tap("btnSkip");
  reach<TravelScene>();

  tap("btnCancel");
  tap("はい");
  reach<MyRoomLoadingScene>();
  // An outing to this beach takes one minute, so it ends while the way home is still loading, and
  // the souvenirs must come instead of an error.
  skip(1min);
  reach<ChoiceGiftScene>();
}

TEST_F(TravelJourney, APaidStartThatFailsEndsInTheErrorScreenWithTheBarFree) {
  startAs("veteran", {.with = "{'friendIds': []}"});
  goToAirport();
  beginNextRun();
  // Two different troubles: the candidates never arrive, which the choice of members has to bear
  // with "LV -" and an empty list, while the failing start is what leads to the error screen.
  standIn.hang("getWorkTravelCandidates");
  standIn.fail(500, "startKmoneyTravel");
  tap("クラゲ海岸");
  tap("btnGoByKMoney");
  see("今日行った回数: 0回");
  tap("はい");
  see("LV -");
  tap("slot1");
  see("選択できる同行者候補がいません。");
  tap("OK");
  tap("btnSelect");
  see("いってきまーす");
  EXPECT_FALSE(shows("btnSkip"));
  tap("OK");
  reach<ErrorScene>();
  EXPECT_FALSE(Director::disableGlobalTab());
}

TEST_F(TravelJourney, TheEndClosesTheQuestionAndAFailedShuffleLosesNothing) {
  startAs("veteran", {.with = onOuting("+10m")});
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnCancel");
  see("おでかけを中断しますか？");
  // One minute past the end, with the question still open. It must be gone when the souvenirs
  // show, or its はい would break off an outing that is over.
  skip(11min);
  auto first = reach<ChoiceGiftScene>();
  EXPECT_FALSE(shows("はい"));
  giveSouvenir("btnOwn1", "さとう");

  tap("miniKurage");
  tap("btnCancel");
  // An ad that was cancelled must leave the scene usable.
  EXPECT_TRUE(canTap("btnAdd"));
  standIn.fail(500, "replaceGiftCandidate");
  tap("miniKurage");
  picture("shuffle_offer");
  tap("btnWatch");
  tap("OK");
  // Waits on the scene held since the start of the choice: its buttons must answer again and its
  // script must have stopped before the pick is looked up.
  until([&] { return canTap("btnAdd") && !first->scriptRuntime->isRunning(); });
  EXPECT_TRUE(ChoicedGift::instance().getViewerItem(0));

  standIn.behave();
  // With the outing over but not completed, the way home leads back to the souvenirs.
  TransitSceneUtil::transitHome();
  reach<ChoiceGiftLoadingScene>();
  tap("miniKurage");
  tap("btnWatch");
  reach<ChoiceGiftLoadingScene>();
  reach<ChoiceGiftScene>();
  // The shuffle replaced the candidates, so the former pick no longer stands.
  EXPECT_FALSE(ChoicedGift::instance().getViewerItem(0));
}

TEST_F(TravelJourney, WhatNeverLoadsDoesNotKeepHimFromHome) {
  startAs("veteran");
  player.change(onOuting("-1m", ", 'friend1': 'yui'"));
  standIn.fail(404, "beach_wide");
  standIn.fail(500, "getUserItems");  // of his companion, and before the picture
  relaunch();
  tap("btnStartApp");
  // Two loads fail here and four rounds are played, against two for the single missing script in
  // the next test. The number is part of the expectation: after the last round the souvenirs must
  // open without what is missing.
  for (int round = 0; round < 4; ++round) {
    tap("OK");
    tap("btnHome");
  }
  reach<ChoiceGiftScene>();
}

TEST_F(TravelJourney, AScriptThatNeverLoadsIsDoneWithoutAndAFailedBreakOffIsTold) {
  startAs("veteran");
  player.change(onOuting("+1h"));
  standIn.fail(404, "script/travel");
  relaunch();
  tap("btnStartApp");
  for (int round = 0; round < 2; ++round) {
    tap("OK");
    tap("btnHome");
  }
  reach<TravelScene>();
  picture("no_script");

  standIn.fail(500, "cancelTravel");
  tap("btnCancel");
  tap("はい");
  // The failure is told within the talk, which then asks its question all the same. The error
  // screen comes only after the talk.
  see("おでかけのキャンセルに失敗しました");
  tapUntil("呼んだよ");
  tap("呼んだよ");
  tapUntil("OK");
  tap("OK");
  reach<ErrorScene>();
}

TEST_F(TravelJourney, TheFirstOutingIsExplainedEvenWhenItEndsMeanwhile) {
  // Level 9 is the lowest that may go on an outing, and the miles pay for it.
  startAs("novice", {.with = "{'level': 9, 'mile': 50, 'flags': [1, 2, 7, 8, 30]}"});
  TransitSceneUtil::transitAirportScene();
  reach<AirPortScene>();
  picture("first_airport");
  tap("クラゲ海岸");
  picture("first_panel");
  tap("btnGoByKMoney");
  see("今はまだこの機能は利用できません。");
  tap("OK");
  tap("btnGoByMile");
  tap("btnSelect");
  tap("btnSkip");
  see("すぐに帰ってくるから");
  // Ends the outing while its explanation is still running. The explanation has to go on in the
  // scene of the souvenirs.
  skip(10min);

  reach<ChoiceGiftScene>();
  see("キミのために");
  glimpse("explanation");
  tapUntil("finger");
  EXPECT_FALSE(shows("btnAdd") || shows("btnMail"));
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
  picture("first_choice");
  tap("btnComplete");
  reach<MyRoomScene>();
  EXPECT_TRUE(player.hasFlag(FlagId::DECO_TUTORIAL_DONE_FIRST_TRAVEL));
}

TEST_F(TravelJourney, APartyOutingCanBeCompletedAfterItsEvent) {
  startAs("veteran", {.date = "2025-03-14 12:00"});
  goToAirport();
  tap("バレンタインパーティー");
  see("まで期間限定");
  picture("party_panel");
  tap("btnGoByMile");
  tap("btnSelect");
  tap("btnSkip");
  // The level comes from the event's own data, so the title holds whatever it is.
  see(QString("バレンタインパーティーLV%1におでかけ中").arg($v2018().data()->level));
  see("おまねき、ありがとう");
  glimpse("party");
  tapAt({427, 200});
  tap("btnCancel");
  see("キャンセルできません。");
  tap("OK");

  // Three days later, on 17 March, the restart must still find the outing and let it be completed.
  skip(72h);
  restart();
  reach<ChoiceGiftScene>();
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
  tap("btnComplete");
  reach<MyRoomScene>();
  EXPECT_EQ(player.number("travel.travelInfoId"), 0);
}

TEST_F(TravelJourney, AnEndThatIsToldAsTheGameWakesDoesNotTakeThePlaceOfTheTitle) {
  startAs("veteran", {.with = onOuting("+10m")});
  reach<TravelScene>();
  driver.setActive(false);
  skip(24h);
  driver.setActive(true);
  // Called by hand right after waking, so that the end is told just as the game returns after a
  // day away. The title has to win.
  $travel().updateTravelEndScheduler();
  see("btnStartApp");
}

TEST_F(TravelJourney, EveryDestinationHasItsScene) {
  startAs("veteran");
  int returns = 0;
  for (const auto& place : Master::getAllTravelInfos()) {
    if (place->id == TravelInfo::ID_NO_TRAVEL) continue;
    // Each scene is replaced by the next without its return button being tapped, so the callback
    // must not run on a mere change of scene. After the loop one tap on the last scene brings the
    // count to exactly 1.
    TransitSceneUtil::transitMemoryTravelScene(place, [&] { ++returns; }, nullptr);
    see(place->name + "におでかけ中");
    pass(5.5s);
    glimpse(place->background);
    EXPECT_TRUE(reach<MemoryTravelScene>()->scriptRuntime->isRunning());
  }
  tap("btnReturn");
  EXPECT_EQ(returns, 1);
}
