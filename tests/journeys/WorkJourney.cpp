#include "model/Master.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/ads/PracticeAds.h"
#include "platform/device/DesktopPhone.h"
#include "platform/time/Clock.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "scenes/room/RoomContainerBase.h"
#include "scenes/work/PrepareWorkScene.h"
#include "scenes/work/SelectCoopWorkScene.h"
#include "scenes/work/SelectMemberScene.h"
#include "scenes/work/SelectWorkScene.h"
#include "scenes/work/WorkingScene.h"
#include "service/activity/WorkService.h"
#include "support/Detour.h"
#include "support/Habits.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toJobs("job list", [] { Director::pushScene(make<PrepareWorkScene>()); });
const Detour toWork("job", [] {
  // Starts the job without passing through the list, and goes home once the start has been
  // answered. Master must know job 2, as the result is dereferenced.
  Detour::openAfter($work().startWork(*Master::getWorkInfoById(2)),
                    [] { TransitSceneUtil::transitHome(); });
});

struct WorkJourney : Habits {
  void openWork() {
    tapUntil("btnWork");
    tap("btnWork");
  }
  // Needs the list to be on its way or open already; openWork brings it up.
  void chooseJob(const QString& job) {
    reach<SelectWorkScene>();
    tap("work_" + job);
    tap("btnGoWork");
  }
  void tapFooter(const char* button) {
    // The first call taps until the button has come up, and the second presses it.
    tapUntil(button);
    tap(button);
  }
  // Compares the client's record with the server's. It belongs after the last line about the pay,
  // since the client's amounts are still behind before that.
  void expectTheServersAmounts() {
    const UserData& record = *UserData::viewer();
    EXPECT_EQ(record.tolmi, player.number("tolmi"));
    EXPECT_EQ(record.mile, player.number("mile"));
    EXPECT_EQ(record.friendPoint, player.number("friendPoint"));
    EXPECT_EQ(record.fatigue, player.number("fatigue"));
  }
};

// A tired player is refused a job, as the test with a fatigue of 99 shows, so most tests begin
// with these values.
constexpr auto Rested = "{'fatigue': 0, 'hungry': 90, 'clean': 90}";

}  // namespace

TEST_F(WorkJourney, WithABadgeAndTwoFriendsToThePay) {
  startAs("veteran", {.with = Rested});
  int tolmi = player.number("tolmi"), points = player.number("friendPoint");
  openWork();
  reach<PrepareWorkScene>();
  picture("prepare");
  tap("btnSearchWork");
  picture("locked_jobs");
  tap("ないしょくの名人");
  picture("how_to_unlock");
  tapAt({20, 620});
  tap("btnClose");
  tap("btnUseBadge");
  tap("btnUse");
  pass(1.6s);
  glimpse("badge_show");
  see("友情バッチを使用しました");
  EXPECT_EQ(player.count("友情バッジ"), 0);
  tap("work_panya");
  picture("list");
  // Read from the list before setting out, to be checked against what is paid in the end.
  int salary = textOf("tfSalary").toInt();
  tap("btnGoWork");

  reach<SelectCoopWorkScene>();
  picture("companions");
  QString first = textOf("userSelect1"), second = textOf("userSelect2");
  // Exchanging the second companion must leave the first as he was, in name and in the size of his
  // face.
  double faceWidth = see("userSelect1").as<Container>()->find("face")->width();
  tap("userSelect2");
  reach<SelectMemberScene>();
  picture("picker");
  tapAt({480, 130});
  reach<SelectCoopWorkScene>();
  EXPECT_EQ(textOf("userSelect1"), first);
  EXPECT_NE(textOf("userSelect2"), second);
  EXPECT_EQ(see("userSelect1").as<Container>()->find("face")->width(), faceWidth);
  picture("changed");
  tap("btnSelect");
  see("みんなでいってきます！");
  glimpse("setting_out");

  reach<WorkingScene>();
  see("帰宅 12:30");
  // The second friend at work must not be the one first proposed. The button's text may hold more
  // than the name, hence contains.
  EXPECT_TRUE(second != textOf("tfFriend2") && first.contains(textOf("tfFriend1")));
  picture("working");
  tapUntil("ButtonGoRoom");
  picture("header");
  tap("ButtonGoRoom");
  reach<NoCharaRoomScene>();
  EXPECT_FALSE(shows("chara"));
  EXPECT_FALSE(canTap("btnFood"));
  picture("empty_room");
  tap("btnHome");
  reach<WorkingScene>();

  // The job ends under the question, which goes with the scene.
  tapFooter("ButtonCancelWork");
  see("バイトを中断しますか？");
  skip(30min);
  reach<MyRoomScene>();
  EXPECT_FALSE(shows("バイトを中断しますか？"));
  tapUntil("お給料をもらったよ");
  picture("pay");
  // The line about the pay is on the screen, but the amounts have not risen yet. The friend points
  // follow with their own line, and tolmi is checked when the telling is over.
  EXPECT_EQ(UserData::viewer()->tolmi, tolmi);
  EXPECT_EQ(UserData::viewer()->friendPoint, points);
  tapUntil("友情ポイントをもらったよ");
  picture("friend_points");
  EXPECT_GT(UserData::viewer()->friendPoint, points);
  tapUntil("がんば");
  EXPECT_EQ(UserData::viewer()->tolmi, tolmi + salary);
  expectTheServersAmounts();
}

TEST_F(WorkJourney, NobodyGoesAloneUnasked) {
  startAs("veteran",
          {.with = "{'fatigue': 0, 'hungry': 90, 'clean': 90, 'friendBadgeExpire': '+5m'}"});
  goToWork("panya");
  reach<SelectCoopWorkScene>();
  // The badge lasts five minutes, so it runs out while he is choosing companions. He must be told
  // and sent back to the list, not sent to work alone.
  skip(6min);
  tap("btnSelect");
  see("友情バッジの効果がきれました");
  tap("OK");
  reach<SelectWorkScene>();
}

TEST_F(WorkJourney, BreaksOneOffAndWaitsOutAnotherWithTheGameClosed) {
  startAs("veteran", {.with = Rested});
  int tolmi = player.number("tolmi");
  goToWork("donguri");
  tap("btnSkip");
  reach<WorkingScene>();
  tapFooter("ButtonCancelWork");
  tap("はい");
  tapUntil("呼んでない");
  picture("called_back");
  tap("btnSkip");
  seeNo("呼んでない");
  EXPECT_FALSE(UserData::viewer()->isWorking());
  // A job that was broken off pays nothing.
  EXPECT_EQ(player.number("tolmi"), tolmi);

  // Another one ends before the break-off has got to the server.
  goToWork("donguri");
  tap("btnSkip");
  reach<WorkingScene>();
  tapFooter("ButtonCancelWork");
  tap("はい");
  reach<MyRoomLoadingScene>();
  // The time jumps while the loading scene is up, so the job reaches its end first and is paid in
  // spite of the break-off.
  skip(10min);
  tapUntil("お給料をもらったよ");
  rest();

  goToWork("naishoku");
  reach<WorkingScene>();
  restart();
  reach<WorkingScene>();
  relaunch();
  // The hour passes before the title is left, so the job ends while no scene of it is open, and
  // the pay has to be found at the start.
  skip(1h);
  passTitle();
  tapUntil("お給料をもらったよ");
  tapUntil("がんば");
  EXPECT_GT(player.number("tolmi"), tolmi);
  expectTheServersAmounts();
}

TEST_F(WorkJourney, ThePayIsThereWhenTheAnswerWithItWasLost) {
  startAs("veteran", {.with = Rested});
  goToWork("donguri");
  reach<WorkingScene>();
  // Three answers are lost though the server may have paid already. The pay must still be told,
  // and the amounts must agree, so it can't be counted twice on one side.
  standIn.drop("completeWork2", 3);
  skip(11min);
  tapUntil("お給料をもらったよ");
  tapUntil("がんば");
  expectTheServersAmounts();
}

TEST_F(WorkJourney, ADeviceWhoseClockIsSetAheadWaitsForTheJobLikeOthers) {
  startAs("veteran", {.with = "{'fatigue': 0, 'hungry': 90, 'clean': 90}"});
  goToWork("konbini");
  reach<WorkingScene>();
  for (bool inBackground : {true, false}) {
    if (inBackground) driver.setActive(false);
    // The device's clock runs 600 seconds ahead after the first round and 1200 after the second,
    // once set in the background and once in play. The job must go on regardless, even after a way
    // through the town.
    Clock::setDate(Clock::date().addSecs(600));
    if (inBackground) driver.setActive(true);
    pass(1s);
    goToTown();
    tap("btnHome");
    reach<WorkingScene>();
    EXPECT_FALSE(canTap("OK"));
  }
}

TEST_F(WorkJourney, ALittleWorkerGoesInItsPlace) {
  startAs("veteran", {.with = Rested});
  goToWork("kobito_kutsu");
  see("かわりに行ってくるね！");
  glimpse("kobito");
  reach<WorkingScene>();
  tapFooter("ButtonCancelWork");
  tap("はい");
  tapUntil("帰ってきたよ");
  tapUntil("btnWork");
  EXPECT_FALSE(UserData::viewer()->isWorking());

  goToWork("kobito_kutsu");
  reach<WorkingScene>();
  tapFooter("ButtonGoRoom");
  reach<NoCharaRoomScene>();
  // The chara is at home asleep while the little worker is away, whereas the room is empty when it
  // goes to work itself.
  see("chara");
  picture("sleeping");
  tap("btnItem");
  tap("btnNormal");
  tap("tabClothes");
  pick();
  tap("btnChange");
  // Clothes can't be changed while it sleeps; the refusal must leave the room as it was.
  see("がねている時は、きせかえを");
  tap("OK");
  tap("closeBtn");
  reach<NoCharaRoomScene>();
  tap("btnHome");
  reach<WorkingScene>();
  skip(90min);
  reach<MyRoomScene>();
  tapUntil("お給料をもらったよ");
  tapUntil("いま起きるね");
  expectTheServersAmounts();
}

TEST_F(WorkJourney, APetitBadgeForAVideoAndOneThatFails) {
  startAs("veteran", {.with = Rested, .date = "2025-07-14 12:00"});
  openWork();
  standIn.fail(500, "userData useFushigi");
  tap("btnUseBadge");
  tap("btnUse");
  see("友情バッジの使用に失敗しました");
  tap("OK");
  standIn.behave();
  // The failed use must not have cost the badge.
  EXPECT_EQ(player.count("友情バッジ"), 1);

  tap("miniKurage");
  picture("free_badge");
  tap("btnWatch");
  see("practiceAd");
  pass(10s);
  tapAt(placeOf("btnCloseAd"));
  see("プチ友情バッチを使用しました");
  tap("work_hanabi");
  EXPECT_FALSE(canTap("btnGoWork")) << "its season begins tomorrow";
  picture("coming_job");
  tap("work_panya");
  tap("materials");
  picture("materials");
  tap("closeBtn");
  chooseJob("donguri");
  reach<SelectCoopWorkScene>();
  // The petit badge fills the second place with a helper, so nobody can be chosen there.
  EXPECT_FALSE(canTap("userSelect2"));
  picture("petit");
  tap("btnSelect");
  reach<WorkingScene>();
  EXPECT_TRUE(UserData::viewer()->work.petitCoop);
  EXPECT_EQ(textOf("tfFriend2"), "お助けぽむる");
}

TEST_F(WorkJourney, OpensWithoutAnAnimationThatNeverComesAndEndsInTheBackground) {
  startAs("veteran", {.with = Rested});
  standIn.fail(404, "work_anime");
  goToWork("donguri");
  // The missing animation is reported twice, and each message has to be confirmed before the job
  // opens with a placeholder.
  for (int round = 0; round < 2; ++round) {
    tap("OK");
    pass(10s);
  }
  reach<WorkingScene>();
  see("おしごと中");
  picture("placeholder");

  // The job's end falls in the time away, so the return must lead home and not back to work.
  away(10min);
  reach<MyRoomScene>();
}

TEST_F(WorkJourney, ABeginnerIsToldOfNotificationsAndPickUpsAndRisesInRank) {
  // Set up before the start, so that the game finds itself on a phone from the beginning.
  DesktopPhone::install(DesktopPhone::System::Android, [](auto&&...) {});
  startAs("novice");
  goToWork("konbini");
  reach<WorkingScene>();
  see("通知してあげるから");
  picture("guide");
  tapUntil("btnNo");
  // The question about notifications bars the camera until it is answered.
  EXPECT_FALSE(canTap("btnCamera"));
  tap("btnNo");
  tap("btnCamera");
  picture("photo");
  skip(3min);
  reach<MyRoomScene>();
  tapUntil("バイト終了時刻から15分以内");
  tap("OK");
  see("おむかえすると");
  tap("OK");
  tapUntil("がんば");
  rest();

  skip(1min);  // an advertisement is due, though he gets none
  goToWork("konbini");
  reach<WorkingScene>();
  see("はバイト中です");
  tap("btnMail");
  see("closeBtn");
  // The job ends while the mail is open. The scene changes once that window has been closed.
  skip(3min);
  tap("closeBtn");
  reach<MyRoomScene>();
  tapUntil("がんば");
  tapUntil("ランクアップ！");
  // The rise of 20 is contained in the new pay: 100 before, 120 now.
  see("給料が120Tになりました（+20）");
  glimpse("rank_up");
  tapUntil("お給料も");
}

TEST_F(WorkJourney, TheVeryFirstJobIsOverWhenTheJellyfishHasSpoken) {
  startAs("novice", {.with = "{'workRanks': {'1': {'count': 0}}, 'flags': [1, 2, 7]}"});
  goToWork("konbini");
  see("btnSkip");
  // As in the opening tutorial.
  UserData::viewer()->flags = {};
  ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_WORK, false);
  reach<WorkingScene>();
  see("バイトに行ったようだね");
  EXPECT_FALSE(shows("btnCamera"));
  tapUntil("感謝してもらいたい");
  // The job still has time left during the speech. No time is skipped here, so it is the end of
  // the speech that brings the pay.
  EXPECT_FALSE(UserData::viewer()->work.isEnd());
  tapUntil("お給料をもらったよ");
  EXPECT_FALSE(UserData::viewer()->isWorking());
  EXPECT_TRUE(ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_WORK));
}

TEST_F(WorkJourney, FriendsWorkAtHomeWhenNoClothesCanBeHadAndAFailedStartIsTold) {
  startAs("veteran", {.with = "{'fatigue': 30, 'hungry': 90, 'clean': 90, "
                              "'friendBadgeExpire': '+2h'}"});
  standIn.fail(500, "work startCoopWork2");
  goToWork("naishoku");
  tap("btnSelect");
  see("バイトに行くのに失敗しました");
  // The failure must show before any departure is played, so there is nothing to skip.
  EXPECT_FALSE(shows("btnSkip"));
  tap("OK");
  reach<ErrorScene>();

  standIn.behave();
  restart();
  // The friends' clothes can't be loaded now, and they have to get to work all the same.
  standIn.fail(404, "item/clothes");
  goToWork("naishoku");
  tap("btnSelect");
  see("みんなでないしょく！");
  reach<WorkingScene>();
  standIn.behave();
  see("動画広告を見て、つかれを");
  tap("キャンセル");
  skip(15min);
  tapUntil("いま終わったところ");
  picture("done_at_home");
  // The server has paid already, while the client is still telling of it.
  EXPECT_LT(UserData::viewer()->tolmi, player.number("tolmi"));
  TransitSceneUtil::transitMyRoomScene();  // the count is broken off
  reach<MyRoomLoadingScene>();
  hear("バイト代！");  // so it is told anew
  rest();
  expectTheServersAmounts();
}

TEST_F(WorkJourney, TheListTellsWhenAJobIsOpenAndWhyNot) {
  startAs("veteran", {.with = "{'fatigue': 99, 'hungry': 90, 'clean': 90, "
                              "'friendBadgeExpire': '+2h'}",
                      .date = "2025-07-20 15:00"});
  openWork();
  tap("btnGoWork");
  tap("work_kaigara");
  see("次回 17:00〜");
  see("給料が");
  EXPECT_FALSE(canTap("btnGoWork"));
  picture("schedule");
  tap("btnMore");
  see("かいがらひろいのスケジュール");
  picture("all_times");
  tap("btnClose");
  chooseJob("konbini");
  see("つかれがたまっていて、みならいコンビニのバイトに行くことができません。");
  tap("OK");
  EXPECT_FALSE(shows("btnMore"));

  // The outcome is fixed before the video is asked for. The reward takes away enough fatigue for
  // the job that was refused above.
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnVideo");
  tap("OK");
  EXPECT_FALSE(shows("btnVideo"));
  tap("btnGoWork");
  tap("btnSelect");
  tap("btnSkip");
  reach<WorkingScene>();
  picture("konbini");

  // Away from the scene a toast tells of the end.
  tap("btnShop");
  // He waits out the job in the town, where the end must not pull him out of the scene.
  see("btnAirport");
  skip(3min);
  see("バイトが終了しました。");
}

TEST_F(WorkJourney, ABreakOffIsSkippedBeforeTheLittleWorkerHasCome) {
  startAs("veteran", {.with = Rested});
  // The job is started on the server behind the client's back, and the restart makes the client
  // find him at work.
  player.call("tamvelo/work startWork2", "[13]");
  restart();
  reach<WorkingScene>();
  standIn.slow(3, "chara_kobito");
  tapFooter("ButtonCancelWork");
  tap("はい");
  tap("btnSkip");
  // Longer than the delay of 3 set above, so the little worker's picture has come by now. As the
  // scene was skipped, it must not be added to the room any more.
  pass(4s);
  EXPECT_FALSE(reach<MyRoomScene>()->roomContainer()->getAdditionalChara(1));
  tapUntil("btnWork");
}
