/*
 * Interrupts the game in the middle of something, lets it start anew, and checks that news is told
 * as often as it should be and that nothing stays behind. putPhoneAway() forces the new start, and
 * countUntilRest() then plays the room until it is calm while counting how often a thing is told.
 * Afterwards the layers, queues and switches have to be clear and the meters have to match the
 * server. A further restart() shows that what was told is not told again.
 */
#include "helper/reward/AchiveCertSignal.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/WorkRankupMode.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/work/WorkingScene.h"
#include "service/UserDataService.h"
#include "support/Grid.h"
#include "support/Habits.h"
#include "task/ShowCertTask.h"
#include "ui/popup/FatigueRecoveryPopup.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// The player puts the phone away amid something, and comes back so late that the game starts anew.
struct StartAnewJourney : Habits {
  struct Case {
    const char* what;
    std::function<void()> begin;
    std::function<bool()> isTold;
    int times;  // after the start
  };

  void putPhoneAway() {
    // 31 minutes is long enough for the game to start anew on return; reaching BootLoadingScene
    // proves that it did.
    away(31min);
    reach<BootLoadingScene>();
    passTitle();
    reach<MyRoomScene>();
  }
  /// How often it is told until the room rests.
  int countUntilRest(const std::function<bool()>& isTold) {
    int times = 0;
    // Kept across the rounds, so one telling that spans two of them counts once. Only a change
    // from untold to told adds 1: no, yes, yes, no, yes makes 2.
    bool was = false;
    // The room has to rest at four checks in a row, half a second apart, and one busy check sets
    // the count back to 0. A single check could fall into the gap between two things told.
    for (int calm = 0; calm < 4; calm = rests() ? calm + 1 : 0) {
      talkUntil([&] {
        bool is = isTold();
        times += is && !was;
        was = is;
        return rests();
      });
      pass(0.5s);
    }
    return times;
  }
  // These are reached by static calls, not through the running scene, so a new room alone doesn't
  // show that they were cleared.
  void expectNothingLeft() {
    EXPECT_EQ(Director::topLayerSprite()->numChildren(), 1) << "but the navigation bar";
    EXPECT_EQ(Director::dialogLayerSprite()->numChildren(), 0);
    EXPECT_EQ(RoomModeQueue::length(), 0);
    EXPECT_TRUE(TouchManager::enableTouchArea());
    EXPECT_FALSE(Director::disableGlobalTab());
    EXPECT_FALSE(LoadingIcon::isShown() || LoadingIconWithDark::isShowing());
  }
  void expectServersNumbers() {
    openMenu();
    for (auto [meter, value] : {std::pair("tfMeterHappy", "exp"),
                                {"tfMeterFood", "hungry"},
                                {"tfMeterTired", "fatigue"}}) {
      // Takes the part before the first space: a meter reading 75 / 100 gives 75.
      EXPECT_EQ(textOf(meter).section(' ', 0, 0).toInt(), player.number(value)) << value;
    }
    EXPECT_EQ(textOf("tfLevel").toInt(), player.number("level"));
    tapAt(Floor);
  }
};

TEST_F(StartAnewJourney, TellsEachThingOnceAndLeavesNothing) {
  startAs("novice", {.with = "{'items': 'むぎわらぼうし×1'}"});
  const Case cases[] = {
      {"a meal's new level",
       [&] {
         // change() works on the server's side, so the hunger is set on the running game's copy as
         // well. With 99 exp the meal brings a new level.
         player.change("{'hungry': 10, 'exp': 99}");
         UserData::viewer()->hungry = 10;
         useFirst("btnFood");
         see("btnSkip");
       },
       [] { return home() && home()->currentMode().as<LevelupMode>(); }, 1},
      {"the second of two awards",
       [&] {
         // The phone is put away while the first award is shown, so the second is the one still to
         // be told after the start.
         ClientStatus::instance().achivedCertIds = {17, 18};
         AchiveCertSignal::instance().dispatch({});
         see("ゲット!");
       },
       [] { return bool(ShowCertTask::currentCertInfo); }, 1},
      {"a popup",
       [&] {
         skip(41s);
         UserData::viewer()->fatigue = 25;
         PopupManager::addPopup(make<FatigueRecoveryPopup>());
         // Leaves the current mode so that the room gets to show the popup just added.
         home()->exitCurrentMode();
         see("現在のつかれ");
       },
       [&] { return shows("現在のつかれ"); }, 0},
      {"a preview",
       [&] {
         choose("btnItem");
         tap("tabClothes");
         tap(cellIn(*this, "むぎわらぼうし"));
         tap("btnChange");
         see("変更しますか？");
       },
       [&] { return shows("変更しますか？"); }, 0},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    one.begin();
    putPhoneAway();
    EXPECT_EQ(countUntilRest(one.isTold), one.times);
    expectNothingLeft();
    expectServersNumbers();
    // The count after the first start may be 1, but by then the thing has been told, so a second
    // start has to stay silent.
    restart();
    EXPECT_EQ(countUntilRest(one.isTold), 0) << "after another start";
  }
}

/// The phone is away twice: as the creature comes home, and as its guest speaks.
TEST_F(StartAnewJourney, TellsOfAnOutingAndOfItsPartyOnce) {
  startAs("veteran",
          {.with = "{'own': {'valentine': {'exp': 39}}}", .date = "2025-02-14 12:00", .luck = 100});
  TransitSceneUtil::transitAirportScene();
  reach<AirPortScene>();
  for (const char* button : {"バレンタインパーティー", "btnGoByMile", "btnSelect", "btnSkip"}) {
    tap(button);
  }
  reach<TravelScene>();
  // Long enough for the outing to end, which leads to the choice of souvenirs.
  skip(2h);
  reach<ChoiceGiftScene>();
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
  tap("btnComplete");
  reach<MyRoomScene>();
  see("ただいまー！");
  putPhoneAway();
  // Nothing beyond the greeting was heard before the phone went away, so both the souvenir and the
  // guest are still to come.
  hear("おみやげ！");
  hear("パーティーのゲスト");
  putPhoneAway();
  hear("パーティーのゲスト");
  // The souvenir was heard to its end, and only the guest was interrupted; so he speaks again and
  // the souvenir doesn't.
  EXPECT_EQ(countUntilRest([&] { return shows("おみやげ！"); }), 0);
  expectNothingLeft();
  restart();
  EXPECT_EQ(countUntilRest([&] { return shows("パーティーのゲスト"); }), 0);
}

/// The phone is away twice: amid the pay, and amid the new rank that comes after it.
TEST_F(StartAnewJourney, TellsOfAJobsPayAndOfItsRankOnce) {
  // With a count of 2 already, the one job done here is enough for the new rank.
  startAs("novice", {.with = "{'workRanks': {'1': {'count': 2}}}"});
  goToWork("konbini");
  reach<WorkingScene>();
  skip(1h);
  auto tellsPay = [&] { return shows("バイト代！"); };
  auto tellsRank = [] { return home() && home()->currentMode().as<WorkRankupMode>(); };
  talkUntil(tellsPay);
  putPhoneAway();
  talkUntil(tellsPay);
  talkUntil(tellsRank);
  putPhoneAway();
  int pays = 0;
  EXPECT_EQ(countUntilRest([&] {
              // This adds 1 at each look, not at each telling. That is enough here, as the only
              // number expected is 0.
              pays += tellsPay();
              return tellsRank();
            }),
            1);
  EXPECT_EQ(pays, 0);
  expectNothingLeft();
  expectServersNumbers();
  restart();
  EXPECT_EQ(countUntilRest(tellsRank), 0);
}

/// The answer comes while another screen covers the room, and when the game has started anew.
TEST_F(StartAnewJourney, CelebratesANewLevelOfWhichItHearsLate) {
  startAs("novice");
  for (bool startsAnew : {false, true}) {
    SCOPED_TRACE(startsAnew);
    skip(20min);
    player.change("{'exp': 99}");
    choose("btnItem");
    // The room has to be covered before the stroke is sent, or the new level would be celebrated
    // at once.
    until([] { return !home(); });
    standIn.slow(3, "stroke");
    $userData().stroke();
    // Lets the request leave before the game is restarted. Its answer takes 3, so the 5 seconds
    // passed in either branch outlast it.
    pass(0.1s);
    if (startsAnew) {
      ReinitializeHelper::restart();
      reach<BootLoadingScene>();
      pass(5s);
      passTitle();
    } else {
      pass(5s);
      tap("closeBtn");
    }
    reach<MyRoomScene>();
    EXPECT_EQ(countUntilRest([] { return home() && home()->currentMode().as<LevelupMode>(); }), 1);
    openMenu();
    EXPECT_EQ(textOf("tfLevel").toInt(), player.number("level"));
    tapAt(Floor);
  }
}

TEST_F(StartAnewJourney, WaitsUntilHisLetterIsSentAndHisRoomIsDone) {
  startAs("veteran");
  tap("btnMail");
  tap("おへや、もようがえしたの？");
  tap("btnReply");
  tap("messageText");
  type("いつでも、どうぞ！");
  away(31min);
  // Half an hour away did not start the game anew, since the letter was still being typed. The
  // short absence after it must not do so either, and the text has to be there still.
  tap("btnOk");
  away(1s);
  see("いつでも、どうぞ！");
  tap("btnEdit");
  see("メッセージを送信しました");
  // With the letter sent nothing holds the game back any more, so the same absence now does start
  // it anew.
  putPhoneAway();

  choose("btnDeco");
  see("btnComplete");
  settle();
  // Decorating holds the new start back in the same way: btnComplete can still be tapped after the
  // absence, and only the next one leads to the title.
  away(31min);
  tap("btnComplete");
  reach<MyRoomScene>();
  rest();
  putPhoneAway();
}

}  // namespace
