/*
 * Looks back on a past party, replays its guests' talks, and strokes a guest in his room. `kept()`
 * gives a guest as the running game holds him and `served()` as the record has him, and comparing
 * the two shows what was reported. A replay sets `GuestScripts::runFromMemoryScene`, which must be
 * cleared on every way out tested here. Rooms and talks run by themselves, so the tests tap on
 * until a mode or state is reached rather than count the steps.
 */
#include "helper/party/PartyHelper.h"
#include "helper/party/ReplayGuard.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/guest/GuestBonusWindow.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/guest/event/PastPartyTopScene.h"
#include "scenes/guest/list/GuestCandidateScene.h"
#include "scenes/guest/list/GuestZukanScene.h"
#include "scenes/guest/list/PartyGuestMemoryScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/MenuMode.h"
#include "scenes/party/AddSatisfiedScoreWin.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/shop/ShopTopScene.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/GuestScripts.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "support/Detour.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/party/EventLevelupTask.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

// Ids of guests in the garden party. They also match the buttons `guest0` and `guest1`.
constexpr int Cat = 0, Bear = 1;

Ref<PartyEventInfo> gardenParty() {
  return Master::partyManager()->getEventInfoById(0);
}

const Detour toPastParty("past party",
                         [] { TransitSceneUtil::transitPastPartyTopScene(gardenParty()); });
const Detour toGuestRoom("guest's room", [] {
  // The target event is set first, because the data loaded next is looked up as that of the
  // current event. Without the event or the guest, no room is opened.
  PartyEventInfoLocator::setTargetEventInfo(gardenParty());
  Detour::openAfter(PartyHelper::loadPartyDataIfNeed(), [] {
    Ref<PartyEventData> event = PartyHelper::currentEventData();
    Ref<Guest> bear = event ? event->getGuestById(Bear) : nullptr;
    if (bear) TransitSceneUtil::transitGuestCharaRoomScene(bear);
  });
});

struct GuestJourney : Journey {
  void openEvent() {
    TransitSceneUtil::transitPastPartyTopScene(gardenParty());
    reach<PastPartyTopScene>();
  }

  void openMemories(const char* guest) {
    tap("btnZukan");
    tap(guest);
    tap("btnDetail");
    tap("btnMemory");
    reach<PartyGuestMemoryScene>();
  }

  static Ref<Guest> kept(int id) { return PartyHelper::currentEventData()->getGuestById(id); }

  // Asks for the party data anew each time, so it doesn't depend on what the game has loaded.
  // Event "0" is the garden party.
  QJsonObject served(int id) {
    return player
        .call("tamvelo/party getData", "[-1]")["events"]["0"]["guests"][QString::number(id)]
        .toObject();
  }

  // Taps a talk forward, at most 200 times with 0.4s between, so a talk that hangs fails instead
  // of running forever. The assertion only leaves this helper: the test that called it goes on.
  void talkUntil(const std::function<bool()>& over) {
    for (int taps = 0; taps < 200 && !over(); ++taps) {
      tapAt({430, 600});
      pass(0.4s);
    }
    ASSERT_TRUE(over());
  }

  void talkUntilAtRest(const Ref<GuestCharaRoomScene>& room) {
    // The room's free mode means that no script is running any more.
    talkUntil([&] { return room->currentMode()->asObject().className() == "GuestCharaFreeMode"; });
  }

  void openMenuAndTap(const char* button) {
    tapAt({430, 300});
    tap(button);
  }
};

TEST_F(GuestJourney, LooksBackOnAPartyEvent) {
  startAs("veteran");
  tap("btnEtc");
  see("お知らせ");
  auto isInReach = [&](const char* row) { return canTap(row) && placeOf(row).y() < 620; };
  for (int i = 0; i < 10 && !isInReach("終了したイベント"); ++i) {
    driver.drag({400, 340}, {400, 150}, 0.8);
    settle();
  }
  tap("終了したイベント");
  pass(0.5s);
  tap("ほしぞらガーデンパーティー");
  see("2018/7/1 0:00 〜 ");
  see("120 / 400");
  EXPECT_EQ(textOf(see<Container>("btnZukan")->find("tfCount")), "3 / 4");
  EXPECT_FALSE(shows("btnPartyName"));
  picture("event");

  tap("btnLevelHelp");
  see("ガーデンレベルを上げよう！");
  picture("explain");
  tap("btnLevelupBonus");
  see("ガーデンレベル5");
  picture("levels");
  tap("ガーデンレベル3");
  see("てんじょう 2個まで。");
  picture("level_bonus");
  tap("btnOk");
  tap("closeBtn");
  tap("btnOk");

  tap("btnItem");
  see("0 / 10");  // their recipes aren't among them
  tap(cellIn(*this, "きらきらドレス"));
  see("5時間");  // it can't be made any more, but one sees what it took
  EXPECT_FALSE(shows("btnMakeItem") || shows("btnAddWishlist"));
  picture("items");
  tap("closeBtn");
  tap("btnBonus");
  see("ほしぞらガーデンパーティーの賞状一覧");
  tap("closeBtn");

  tap("btnZukan");
  tap("guest3");
  // A guest who hasn't come yet must not be given away: his name stays hidden here, and question
  // marks replace it in the windows about his gifts.
  EXPECT_FALSE(shows("うさぎさん"));
  picture("unmet");
  tap("rewards");
  see("？？？？？のてみやげ");
  tap("cell0");
  EXPECT_EQ(textOf("ftfName"), "？？？？？");
  tap("closeBtn");
  tap("btnDetail");
  tap(nth(1, "rewards"));
  see("？？？？？のてみやげ");
  tap("closeBtn");
  EXPECT_FALSE(shows("btnMemory"));
  tap("btnClose");
  tap("guest1");
  tap("guest0");
  see("guestChara");
  see("12回");
  picture("encyclopedia");
  tap("btnDetail");
  see("14回");
  picture("detail");
  tap(nth(1, "rewards"));
  tap("cell1");
  picture("rewards");
  tap("closeBtn");
  tap("btnClose");
  see("guestChara");
  tap("closeBtn");
  tap("btnClose");
  reach<ShopTopScene>();
}

TEST_F(GuestJourney, RemembersAGuestAndComesBack) {
  // Two talks are waiting. The replays below must leave both, which the count of 2 at the end
  // confirms.
  startAs("veteran", {.with = "{'own': {'party': {'guests': {'0': {'talkIds': [-1, -2]}}}}}"});
  openEvent();
  openMemories("guest0");
  picture("memories");

  tap("部屋の様子");
  auto room = reach<GuestCharaRoomScene>();
  see("ここが、うち");
  picture("invitation");
  talkUntilAtRest(room);
  EXPECT_TRUE(served(Cat)["wishScriptViewed"].toBool()) << "his wish counts even in a memory";
  // In a memory a tap only makes the pomul walk. The usual menu must not open.
  tapAt({430, 300});
  until([&] { return room->pomul()->isWalking(); });
  EXPECT_FALSE(shows("btnNaderu") || shows("btnCamera") || shows("myInfo"));
  glimpse("memory_room");
  tap("IconButtonDecoClose");
  reach<PartyGuestMemoryScene>();

  struct Notice : Popup {
    Future<> show() override { return TamveloDialog::showAlert("", "おしらせ"); }
  };
  tap("初回登場の会話");
  reach<MyRoomScene>();
  // Cleared first, so that the single popup counted later is surely this notice.
  PopupManager::removeAllPopup();
  PopupManager::addPopup(make<Notice>());
  see("通りかかった");
  picture("first_visit");
  talkUntil([] { return !ReplayGuard::isRunning(); });
  reach<PartyGuestMemoryScene>();
  EXPECT_EQ(PopupManager::num(), 1) << "it waits for a room that stays";
  EXPECT_FALSE(GuestScripts::runFromMemoryScene);
  EXPECT_EQ(served(Cat)["talkIds"].toArray().size(), 2) << "neither replay has counted";

  tap("btnClose");
  tap("btnClose");
  tap("guest2");
  tap("btnDetail");
  tap("btnMemory");
  tap("部屋の様子");
  see("仲良しランクが3以上になっていなかったので");
}

TEST_F(GuestJourney, AReplayEndsHoweverItIsLeft) {
  startAs("veteran");
  openEvent();
  openMemories("guest1");

  standIn.fail(404, "first_visit");
  tap("初回登場の会話");
  see("スクリプトの読み込みに失敗しました");
  EXPECT_FALSE(GuestScripts::runFromMemoryScene);

  standIn.behave();
  standIn.slow(1000, "/item/");
  tap("部屋の様子");
  // The answers are held back far longer than this wait, so the game has to give up on its own.
  see("読み込みに失敗しました。", 21s);
  tap("OK");
  reach<PartyGuestMemoryScene>();
  EXPECT_FALSE(GuestScripts::runFromMemoryScene);

  standIn.behave();
  tap("部屋の様子");
  reach<GuestCharaRoomScene>();
  EXPECT_TRUE(GuestScripts::runFromMemoryScene);
  // Leaves by going straight home, not by the close button, and the flag must be cleared all the
  // same.
  TransitSceneUtil::transitHome();
  reach<MyRoomScene>();
  EXPECT_FALSE(GuestScripts::runFromMemoryScene);
}

TEST_F(GuestJourney, AReplayComesBackThoughAJobHasEndedMeanwhile) {
  startAs("veteran");
  player.call("tamvelo/work startWork2", "[1]");
  // Lets the game learn of the job that was started in the record alone.
  restart();
  TransitSceneUtil::transitPastPartyTopScene(Master::partyManager()->getEventInfoById(1));
  reach<PastPartyTopScene>();
  picture("christmas");
  openEvent();
  openMemories("guest0");
  skip(5min);
  tap("初回登場の会話");
  see("通りかかった");
  talkUntil([] { return !ReplayGuard::isRunning(); });
  reach<PartyGuestMemoryScene>();
  // The job ended during the replay, so its pay must have reached the game as well as the record.
  EXPECT_EQ(UserData::viewer()->tolmi, player.number("tolmi"));
}

TEST_F(GuestJourney, AStrokeFillsHisMeterAndBringsANewTalk) {
  // Five short of the 240 needed. The stroke brings 10: 235 + 10 = 245 completes the rank, and the
  // 5 left over open the next meter as "5 / 325".
  startAs("veteran", {.with = "{'own': {'party': {'guests': {'1': {'exp': 235}}}}}"});
  openEvent();
  // The room's script can't be loaded, so the one that comes with the game has to do.
  standIn.fail(500, "guest/room/");
  RoomModeQueue::push(ModeHolder::get<MenuMode>());  // by a tap on the way out
  TransitSceneUtil::transitGuestCharaRoomScene(kept(Bear));
  auto room = reach<GuestCharaRoomScene>();
  see("235 / 240");
  until([&] { return room->pomul()->isWalking(); });  // by the packaged script
  standIn.behave();
  tapAt({430, 300});
  see("btnNaderu");
  pass(0.5s);
  glimpse("menu");
  tapAt({430, 300});
  tap("btnCamera");
  picture("photo");
  tap("closeBtn");
  see("btnCamera");
  openMenuAndTap("btnKagu");
  see("部屋の配置アイテム");
  tap("closeBtn");
  tap("btnDetail");
  see("guestChara");
  tap("btnClose");

  // The end of the talk can't be reported, so the talk must stay with the guest and come again on
  // the next visit.
  standIn.fail(500, "party completeTalk");
  tap("btnNaderu");
  see("くまさんとの仲良しランクが5になりました");
  pass(0.9s);
  glimpse("new_rank");
  see("5 / 325");
  until([&] { return room->sceneInfo().contains("GuestCharaMenuMode -> ScriptMode"); });
  talkUntilAtRest(room);
  EXPECT_EQ(kept(Bear)->level, 5);
  EXPECT_TRUE(kept(Bear)->hasTalk(5)) << "unreported, it waits for the next visit";
  EXPECT_FALSE(kept(Bear)->isStrokeable());
  EXPECT_TRUE(RoomModeQueue::has<MenuMode>()) << "it's only for the home room";

  standIn.behave();
  openMenuAndTap("btnNaderu");
  see("しばらく時間がたたないと効果がありません");
  see("btnCamera");

  TransitSceneUtil::transitGuestCharaRoomScene(kept(Bear));
  // The new room has the same class as the old one, so `reach` alone could return the room that is
  // being left.
  until([&] { return Director::runningScene() != room; });
  talkUntilAtRest(reach<GuestCharaRoomScene>());
  EXPECT_TRUE(served(Bear)["talkIds"].toArray().isEmpty());

  // He can be stroked again after this time. With 320 of 325, one more stroke is enough for rank
  // 6.
  skip(24h);
  player.change("{'own': {'party': {'guests': {'1': {'exp': 320}}}}}");
  TransitSceneUtil::transitGuestCharaRoomScene(kept(Bear), /*fromNadeMawari=*/true);
  see("くまさんとの仲良しランクが6になりました");
  PopupManager::removeAllPopup();
  see("talk_arrow");
  EXPECT_FALSE(shows("NextStrokeButton")) << "he would be left amid his talk";
  talkUntilAtRest(reach<GuestCharaRoomScene>());
  EXPECT_TRUE(canTap("NextStrokeButton"));
  tap("btnCamera");
  see("保存する");
  EXPECT_FALSE(shows("NextStrokeButton")) << "it would be in the photo";
}

TEST_F(GuestJourney, WhatOnlyAPartyLeadsTo) {
  startAs("veteran");
  openEvent();
  // No status at all counts as a room without guests.
  TransitSceneUtil::pushGuestCandidateScene(nullptr);
  see("ゲストがいません");
  tap("closeBtn");

  auto status = make<GuestRoomStatus>();
  // The size before each insertion serves as the index, which pairs guests 0 to 3 with the weights
  // 10, 20, 0 and 0.
  for (int weight : {10, 20, 0, 0}) {
    status->visitWeights.push_back({gardenParty()->guests[status->visitWeights.size()], weight});
  }
  status->totalWeight = 30;
  status->paramValues[gardenParty()->param] = 120;
  TransitSceneUtil::pushGuestCandidateScene(status);
  // 20 of 30 is 66.66…%, cut off after one decimal and not rounded to 66.7.
  see("66.6%");
  // The parameter stands at 120, which is below the 200 this guest needs.
  see("200以上で出現");
  EXPECT_FALSE(canTap("guest2"));
  tap("guest3");
  see("2回");
  picture("candidates");
  tap("closeBtn");

  auto page = reach<PastPartyTopScene>();
  // Counts the windows that have reported their end, so each wait below shows that closing one
  // completes its future.
  int over = 0;
  auto count = [&] { ++over; };
  make<EventLevelupTask>(*page, 2)->start().then(app(), count);
  pass(1.2s);
  glimpse("event_levelup");
  see("ガーランドをゲットした！");
  tap("btnOk");
  AddSatisfiedScoreWin::show(page, 5, "レベル5のボーナス").then(app(), count);
  see("満足度スコアの基本点＋5");
  picture("score_bonus");
  tap("okButton");
  until([&] { return over == 2; });
  // The text must speak of the one coin added, `numRel`, and not of the 3 in `num`.
  GuestBonusWindow::show(page, {.level = 10, .num = 3, .numRel = 1}, *kept(Cat),
                         "レベル10のボーナス")
      .then(app(), count);
  see("お礼でもらえるねこさんコインの個数＋1個");
  picture("gift_bonus");
  // This window has no button to press here: a tap near the top edge closes it.
  tapAt({430, 20});
  until([&] { return over == 3; });
}

}  // namespace
