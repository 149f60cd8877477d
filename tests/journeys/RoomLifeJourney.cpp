/*
 * Checks what a room does over time: which script, mode or popup comes next, what waits while
 * another scene lies on top, and what is undone at the end. Scripts and modes write letters into
 * the shared string played, so a single comparison tells their order. enter() opens a room with
 * given scripts, switchTo() sends a mode through the queue, and untilRest() waits until nothing is
 * left to do. Tests that look for a particular change first bring the room to rest, because
 * scripts go before queued modes.
 */
#include "helper/reward/AchiveCertSignal.h"
#include "model/player/ClientStatus.h"
#include "platform/stage/Stage.h"
#include "scenes/room/Helper.h"
#include "scenes/room/modes/BlankMode.h"
#include "scenes/room/modes/EndMode.h"
#include "scenes/room/modes/FuncMode.h"
#include "scenes/room/modes/KurageExplainMode.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScreenShotMode.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/room/modes/ScrollMode.h"
#include "scenes/room/modes/ShowCertMode.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptRuntime.h"
#include "support/FixedBanner.h"
#include "support/Journey.h"
#include "support/ScriptedRoom.h"
#include "ui/GlobalTab.h"
#include "ui/popup/PopupManager.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct RoomLifeJourney : Journey {
  Ref<ScriptedRoom> room;
  // Letters in the order in which things happened. It isn't cleared by enter(), so a test that
  // starts over clears it itself.
  std::string played;

  void enter(std::vector<Ref<Script>> scripts = {}) {
    Director::replaceScene(make<ScriptedRoom::Loading>(std::move(scripts)));
    room = reach<ScriptedRoom>();
  }
  void untilRest() {
    until([&] { return room->rests(); });
  }
  // Goes through the queue as the game does, so it returns once the room has nothing more urgent
  // to do. A script without an end would keep the mode waiting.
  template <class Mode>
  void switchTo() {
    RoomModeQueue::push(ModeHolder::get<Mode>());
    until([&] { return bool(room->currentMode().as<Mode>()); });
  }
  /// Notes its letter, and a second later its capital.
  Ref<Script> noting(char letter, std::function<void()> between = [] {}) {
    // between runs after the small letter and before the wait, so whatever it queues arrives while
    // this script is still playing.
    return ScriptBuilder::build()
        .func([=, this] { played += letter; })
        .func(between)
        .waitTime(1)
        .func([=, this] { played += char(std::toupper(letter)); })
        .toScript();
  }
};

// Leaves its mark and ends itself on entering, so it shows when the queue got its turn without
// holding anything up. It writes into the test's string, which has to outlive it.
struct NotingMode : Object, RoomMode {
  explicit NotingMode(std::string& notes) : notes(notes) {}
  void enterMode() override {
    notes += '+';
    room()->exitCurrentMode();
  }
  void exitMode() override {}
  std::string& notes;
};

// Stays open until the test completes closed, so that the room can be looked at in the meantime.
struct HeldPopup : Popup {
  Future<> show() override {
    shown = true;
    return closed.future();
  }
  bool shown = false;
  Completer<> closed;
};

TEST_F(RoomLifeJourney, ScriptsComeFirstThenQueuedModesThenAPopup) {
  startAs("veteran");
  // slow is neither ready nor failed until the test says so; missing has already failed.
  auto slow = Script::createBlankScript(), missing = Script::createBlankScript();
  missing->path = "/script/gone.tlk";
  missing->loadingError = Error("gone");
  auto popup = make<HeldPopup>();
  // Queues a mode and stacks a script while a is still playing, to see which of the two comes
  // first.
  auto first = noting('a', [&] {
    RoomModeQueue::push(make<NotingMode>(played));
    Helper::charaScene()->stackScript().push_back(noting('d'));
  });
  enter({first, slow, missing, noting('c')});
  // Popups left from signing in would come before the one under test.
  PopupManager::removeAllPopup();
  PopupManager::addPopup(popup);

  // The first script needs one second; for the rest of the time the room waits for slow, with the
  // loading icon up and the tab off.
  pass(3s);
  EXPECT_EQ(played, "aA");
  EXPECT_TRUE(LoadingIcon::isShown());
  EXPECT_FALSE(GlobalTab::instance().enable());
  slow->isReady = true;
  until([&] { return popup->shown; });
  // After a comes c, since the missing script is passed over. Then d, stacked during play, goes
  // before the mode's plus sign, although the mode was queued first. The popup is last.
  EXPECT_EQ(played, "aAcCdD+");
  EXPECT_FALSE(LoadingIcon::isShown());
  EXPECT_EQ(room->failedLoadingScriptPaths, QStringList{"/script/gone.tlk"});
  EXPECT_FALSE(TouchManager::enableTouchArea());

  // A popup that ends in an error must free the room and give back touch and tab, just like one
  // that closes normally.
  popup->closed.completeError(Error("it broke"));
  EXPECT_TRUE(room->rests());
  EXPECT_TRUE(TouchManager::enableTouchArea());
  EXPECT_TRUE(GlobalTab::instance().enable());

  // A script hands over to another one, which plays to its end before the room rests.
  played.clear();
  room->runScript(noting('e', [&] { room->runScript(noting('f')); }));
  untilRest();
  // No capital E: the script started from within e takes its place before e's second is over.
  EXPECT_EQ(played, "efF");
}

TEST_F(RoomLifeJourney, ARoomWaitsUnderOtherScenesAndComesBackWhole) {
  startAs("veteran");
  enter({noting('a')});
  Director::pushScene(make<ScriptedRoom::Loading>(std::vector{noting('b')}));
  // The lower room has noted its small a and then stands still. Its capital follows after the room
  // above has gone, which gives abBA.
  until([&] { return played == "abB"; });
  auto above = reach<ScriptedRoom>();
  above->changeMode(ModeHolder::get<EndMode>());
  untilRest();
  EXPECT_EQ(played, "abBA");
  EXPECT_EQ(Helper::charaScene(), room.get());

  // A mode that ends under a page is followed by this room's own, which doesn't wake too soon.
  switchTo<BlankMode>();
  push<Scene>();
  room->exitCurrentMode();
  auto resting = room->currentMode().as<ScriptedRoom::Resting>();
  // The room moved on to its resting mode while covered, and that mode has to stay paused until
  // the page is gone.
  EXPECT_TRUE(resting->isPaused);
  Director::popScene();
  reach<ScriptedRoom>();
  EXPECT_FALSE(resting->isPaused);

  // Nothing of a room outlives it.
  *FuncMode::func = [&] { played = "late"; };
  switchTo<FuncMode>();
  Director::replaceScene(classOf<Scene>());
  pass(1s);
  EXPECT_EQ(played, "abBA");
  EXPECT_FALSE(Helper::scene());
  // Gives up the test's own reference at the end of this statement. An empty weak reference then
  // proves that nobody else still holds the room.
  WeakRef<ScriptedRoom> gone = std::exchange(room, nullptr);
  EXPECT_FALSE(gone);
}

TEST_F(RoomLifeJourney, ThePlayerPansTheRoomAndTakesAPhoto) {
  startAs("veteran");
  enter();
  auto container = room->roomContainer();
  switchTo<ScrollMode>();
  picture("panning");
  // Panning exists only where the screen is narrow enough to need it; elsewhere just the way out
  // is tried.
  if (ScreenResolutionUtil::enableScroll()) {
    tap("btnRight");
    EXPECT_EQ(container->x(), -8);
    // A drag over no distance is a long press, which carries the room to its limit, while a tap
    // moves it by 8.
    drag("btnLeft", {}, 3s);
    EXPECT_EQ(container->x(), ScreenResolutionUtil::maxRoomX());
    EXPECT_NEAR(see("scrollBar")->x(), 238, 0.5);
    glimpse("the left end");
    tap("btnCenter");
    // The buttons are off while the room glides back, so waiting for btnRight means waiting for
    // the end of the movement.
    EXPECT_FALSE(canTap("btnRight"));
    until([&] { return canTap("btnRight"); });
    EXPECT_EQ(container->x(), 0);
    FixedBanner::put({160, 540, 640, 100});
    // The banner takes the lowest 100 of the 640, and the controls have to move up by as much.
    EXPECT_EQ(room->currentMode().as<Node>()->y(), -100);
    tap("btnLeft");
    tap("btnClose");
    EXPECT_EQ(container->x(), 8);
    FixedBanner::remove();
  } else {
    tap("btnClose");
  }
  EXPECT_TRUE(room->rests());
  seeNo("btnCenter");

  // What the creature does meanwhile stands still for the photo, and goes on afterwards.
  room->scriptRuntime->run(noting('a'));
  pass(0.3s);
  switchTo<ScreenShotMode>();
  pass(3s);
  picture("a photo");
  // Three seconds have gone by, but the script's wait of one second hasn't moved on.
  EXPECT_EQ(played, "a");
  tap("closeBtn");
  until([&] { return played == "aA"; });

  room->runScript(noting('b'));
  untilRest();
  // Closing the pan mode left the room 8 off its place; playing a script puts it back in the
  // middle.
  EXPECT_EQ(container->x(), 0);
}

TEST_F(RoomLifeJourney, TheJellyfishExplainsAndCertificatesBringTheirTalks) {
  startAs("veteran");
  enter();
  constexpr int Flag = ClientStatus::FLAG_NUM - 1;
  QStringList texts{"やあ。", "ここがキミの部屋だよ。\n\nフフフ…"};
  RoomModeQueue::push(make<KurageExplainMode>(texts, Flag));
  tapUntil("ここがキミの部屋だよ");
  picture("the jellyfish");
  // The last text is on screen, but the flag waits for the tap that ends the talk; leaving earlier
  // would bring it again.
  EXPECT_FALSE(ClientStatus::instance().getFlag(Flag));
  tapAt({400, 100});
  untilRest();
  EXPECT_TRUE(ClientStatus::instance().getFlag(Flag));

  // Two scripts that can't be loaded stand before a good one, which still has to play. Slowing
  // that one leaves time to see the furniture paused during the loading.
  UserData::viewer()->scripts = {"../sample/visitor", "gone", "first_cert"};
  standIn.slow(1, "/script/cert/first_cert");
  AchiveCertSignal::instance().dispatch({});
  see("load error '/script/cert/gone.tlk'");
  see("load error '/script/cert/../sample/visitor.tlk'");
  EXPECT_TRUE(room->roomContainer()->isPauseAnime);
  until([&] { return bool(room->scriptRuntime->currentScript()); });
  EXPECT_EQ(room->scriptRuntime->currentScript()->completeCertScriptName, "first_cert");
  EXPECT_TRUE(room->stackScript().empty());
  EXPECT_FALSE(room->roomContainer()->isPauseAnime);
}

TEST_F(RoomLifeJourney, ProgressIsHeardOnlyInFrontAndASlowDeviceStopsTheFurniture) {
  startAs("veteran");
  enter();
  switchTo<BlankMode>();
  auto levelUp = make<ChangeValues>();
  levelUp->level = {1, 2, 1};
  // Cleared so that nothing counts as already seen; otherwise the talk expected on the stack below
  // might be left out.
  ClientStatus::instance().flags.assign(ClientStatus::FLAG_NUM, false);
  UserData::viewer()->flags = {};
  push<Scene>();
  UserData::viewer()->applyChangeValues(levelUp);
  // Under another page the room doesn't listen, so this first level is not caught up on later. The
  // second change, made in front, brings both the mode and a script.
  EXPECT_EQ(RoomModeQueue::length(), 0);
  Director::popScene();
  reach<ScriptedRoom>();
  levelUp->level = {2, 3, 1};
  UserData::viewer()->applyChangeValues(levelUp);
  pass(1s);
  EXPECT_TRUE(RoomModeQueue::has<LevelupMode>());
  EXPECT_EQ(room->stackScript().size(), 1u);

  pass(3s);
  EXPECT_FALSE(room->roomContainer()->isPauseAnime);
  // Each frame comes 100 after the last on the clock, far slower than usual. The loop ends once
  // the animation stops and gives up after 25 frames, while three seconds at the normal pace
  // changed nothing.
  for (int frame = 0; frame < 25 && !room->roomContainer()->isPauseAnime; ++frame) {
    Clock::moveTo(Clock::now() + 100);
    Stage::get().runFrame();
  }
  see("動作が重いため、アニメを停止しました");
  EXPECT_TRUE(room->roomContainer()->isPauseAnime);
}

TEST_F(RoomLifeJourney, GainsShowAboveTheCreatureAndGoAgain) {
  startAs("veteran");
  enter();
  // The gains are added as children and remove themselves, so getting back to this number shows
  // that none was left behind.
  int children = room->numChildren();
  auto look = [&](const char* name) {
    pass(0.6s);
    glimpse(name);
    until([&] { return room->numChildren() == children; }, 3s);
  };
  // A gain of nothing isn't shown at all.
  room->showAddCleanValue(0);
  EXPECT_EQ(room->numChildren(), children);
  room->showAddHappyValue(5);
  room->showAddHungryValue(30);
  room->showDecFatigue(-10);
  see("+30");
  look("care");
  room->showAddTolmiValue(20, true, -120);
  room->showAddMileValue(3, true);
  see("text_nadebonus_get");
  EXPECT_FALSE(shows("text_2bai"));
  look("stroke");

  UserData& viewer = *UserData::viewer();
  room->showDailyMileStatusWindow();
  // The button stays until its own callback removes it. Without that, the number of children would
  // not come back to its starting value at the end.
  room->addSkipButton([&] {
    played += 's';
    room->removeSkipButton();
  });
  EXPECT_EQ(textOf("tfDailyMile"), QString("0 / %1").arg(viewer.strokeMileDailyLimit()));
  picture("miles to earn");
  // Written straight into the data, so the window learns of it through the refresh below. The full
  // counter and the full purse each bring their own text.
  viewer.strokeMileCounter.counter = viewer.strokeMileDailyLimit();
  viewer.mile = viewer.maxMile();
  room->refreshDailyMileStatusWindow();
  see("今日はもう獲得できません");
  see("までしか持てません");
  picture("no more miles");
  tap("btnSkip");
  EXPECT_EQ(played, "s");
  room->hideDailyMileStatusWindow();
  until([&] { return room->numChildren() == children; }, 1s);
}

TEST_F(RoomLifeJourney, TheMarginsOfOtherScreensShowTheRoomAlone) {
  driver.resize({1296, 640});
  startAs("veteran");
  enter();
  // Takes a fresh capture each time and cuts out a strip 168 wide from the margin. The wings are
  // hidden again so that the next capture starts from the same state.
  auto margin = [&] {
    room->captureWings();
    Director::showWings();
    QImage picture = driver.picture().copy(1022, 0, 168, 640);
    Director::hideWings();
    return picture;
  };
  QImage alone = margin();
  room->showDailyMileStatusWindow();
  EXPECT_EQ(margin(), alone);
  // Proves that the window was really open; otherwise the equal margins would mean nothing.
  see("今日のなでマイル");
}

}  // namespace
