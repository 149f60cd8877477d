/*
 * Drives the home room as a player would, by taps, waiting and coming home, with the server's
 * answers failed, dropped or slowed where a test calls for it. Two records matter here: player is
 * what the server holds, UserData::viewer() what the client believes, and several tests are about
 * when the second catches up with the first. A player is started before the room is used, since
 * its meters, scripts and popups depend on that record. Coming home anew goes through the loading
 * scene, which is where lost or held back changes turn up.
 */
#include <QRegularExpression>

#include "helper/player/UserDataStatusHelper.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/campaign/NoticeInfo.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "platform/stage/Stage.h"
#include "scenes/cert/CertScene.h"
#include "scenes/development/DevelopmentTools.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/HeldBackPay.h"
#include "scenes/home/HomeBannerButton.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/RunScriptLoadingScene.h"
#include "scenes/home/RunScriptScene.h"
#include "scenes/home/care/MenuMode.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/select/care/SelectBathScene.h"
#include "scenes/work/WorkingScene.h"
#include "script/ReserveScripts.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/GreetingScripts.h"
#include "script/scripts/PartyScripts.h"
#include "script/scripts/TravelScripts.h"
#include "service/UserDataService.h"
#include "service/activity/WorkService.h"
#include "service/social/MessageChecker.h"
#include "support/Album.h"
#include "support/FixedBanner.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "ui/popup/AddFriendPopup.h"
#include "ui/popup/ExplainUsingFriendPointPopup.h"
#include "ui/popup/FatigueRecoveryPopup.h"
#include "ui/popup/FourkomaPopup.h"
#include "ui/popup/PopupManager.h"
#include "util/LinkedScenes.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

struct HomeJourney : Journey {
  static constexpr QPointF Floor{480, 330};

  // False as well while another scene runs, so it can be polled during a transition. It takes no
  // arguments and can be handed to until() as it is.
  template <class Mode>
  static bool isIn() {
    auto home = Director::runningScene().as<MyRoomScene>();
    return home && home->currentMode().as<Mode>();
  }

  Ref<MyRoomScene> comeHomeAnew() {
    TransitSceneUtil::transitMyRoomScene();
    // Waiting for the loading scene first keeps the next reach from being content with the room
    // that is just being left.
    reach<MyRoomLoadingScene>();
    return reach<MyRoomScene>();
  }
  // Needs a room to be running, as the room owns the callback. It returns only after the job has
  // started, which also keeps hasStarted alive for the lambda that refers to it.
  void startJob(int id) {
    bool hasStarted = false;
    $work().startWork(*Master::getWorkInfoById(id)).then(reach<MyRoomScene>().get(), [&] {
      hasStarted = true;
    });
    until([&] { return hasStarted; });
  }
};

TEST_F(HomeJourney, ANoviceIsGreetedInARoomThatIsAllHis) {
  startAs("novice", {.welcome = true});
  auto home = reach<MyRoomScene>();
  EXPECT_TRUE(home->scriptRuntime->currentScript()->path.contains("/greeting/"));
  tapUntil("btnCamera");
  // Tapping on until the camera button appears has taken him past the notice, and the server has
  // noted it as read.
  EXPECT_EQ(player.number("lastNoticeId"), 1);
  EXPECT_TRUE(canTap("btnShop"));
}

TEST_F(HomeJourney, TheButtonsFadeAndTheCreatureIdlesOn) {
  startAs("veteran", {.with = "{'hungry': 40, 'fatigue': 30, 'happyFlowerExpire': '+2h'}"});
  auto home = reach<MyRoomScene>();
  see("homeBanner");
  glimpse("at rest");
  tap("btnCert");
  reach<CertScene>();
  tap("closeBtn");
  reach<MyRoomScene>();

  // Long enough at rest for the buttons to fade. The first tap on the floor then only brings them
  // back; it takes a second one to open the menu.
  pass(5.5s);
  EXPECT_FALSE(canTap("btnCamera"));
  tapAt(Floor);
  pass(0.5s);
  EXPECT_TRUE(canTap("btnCamera"));
  tapAt(Floor);
  until(isIn<MenuMode>);
  pass(0.5s);
  glimpse("header");
  EXPECT_EQ(textOf("tfMeterFood"), "40 / 100");
  EXPECT_EQ(textOf("tfHappyFlower"), "2:00");

  // A meter waits for its script.
  $userData().stroke();
  // The record has changed by now, but the header must go on showing the old 30 until the room is
  // told to refresh.
  until([] { return UserData::viewer()->fatigue < 30; });
  EXPECT_EQ(textOf("tfMeterTired"), "30 / 100");
  home->refreshFatigue(-5);
  // Compared with the server's number rather than with 30 - 5 = 25, so the meter has to end on the
  // true value and not on a sum of its own.
  EXPECT_EQ(textOf("tfMeterTired"), QString("%1 / 100").arg(player.number("fatigue")));

  // Putting up the banner a second time must not push the header down a second time.
  for (int i = 0; i < 2; ++i) FixedBanner::put({0, 0, 960, 80});
  EXPECT_EQ(home->header->y(), 40);
  FixedBanner::remove();

  Ref<Script> idling = home->scriptRuntime->currentScript();
  until(
      [&] {
        const Ref<Script>& now = home->scriptRuntime->currentScript();
        // There may be no script for a moment between two of them; that gap doesn't count as the
        // next one.
        return now && now != idling;
      },
      90s);
}

TEST_F(HomeJourney, AJobThatHasEndedIsPaidAndItsBreakOffIsDropped) {
  startAs("veteran", {.with = "{'tolmi': 100, 'fatigue': 0}"});
  startJob(1);
  auto breakOff = make<Script>();
  bool hasPlayed = false;
  // The script owns its own listener, so hasPlayed turns true only if this very script runs to its
  // end.
  breakOff->sigComplete.add(breakOff.get(), [&] { hasPlayed = true; });
  ReserveScripts::unshift(breakOff);
  // The job has to be over before he comes home. Then he is paid, and the script waiting at the
  // front of the queue has lost its point.
  skip(24h);
  comeHomeAnew();
  tapUntil("お給料をもらったよ");
  tapUntil("がんば");
  EXPECT_FALSE(hasPlayed);
  EXPECT_GT(player.number("tolmi"), 100);
  EXPECT_EQ(UserData::viewer()->tolmi, player.number("tolmi"));
}

TEST_F(HomeJourney, WhatTheServerDidWithoutAnAnswerShowsAtOnceOrOnTheNextWayHome) {
  startAs("veteran", {.with = "{'hungry': 10, 'talkPoint': 3}"});
  // Makes a call whose answer is lost and returns once the error has arrived, so that the checks
  // after it see the state the failure left behind. Like startJob it needs a running room as the
  // owner.
  auto loses = [this](const AnyFuture& call) {
    bool hasFailed = false;
    call.onError(reach<MyRoomScene>().get(), [&] { hasFailed = true; });
    until([&] { return hasFailed; });
  };
  standIn.drop("userData talk");
  // The answer takes 2 seconds and the caller gives up after 1. The server has still done its
  // part, so talkPoint must go from 3 to 2 in the client's record too.
  standIn.slow(2, "userData talk");
  // Nobody waits for it any more when the connection breaks.
  $userData().talk(make<UpdateValues>()).within(1);
  until([] { return UserData::viewer()->talkPoint == 2; });

  // With no pattern given, all calls lose their answers, including those made on the way home.
  standIn.drop();
  loses($userData().eat(Master::getItemInfoById(0).as<ItemInfoFood>()));
  // The meal has been eaten on the server, but the client can't know it yet. Only the way home
  // with a working line brings the 30 points: 10 + 30 = 40.
  EXPECT_EQ(UserData::viewer()->hungry, 10);
  comeHomeAnew();  // without a line, as before
  standIn.behave();
  comeHomeAnew();
  EXPECT_EQ(UserData::viewer()->hungry, 40);

  standIn.drop("startWork");
  // Nobody listens for the outcome here. That the job has begun must show in the record by itself,
  // and the way home must then lead to work instead of the room.
  $work().startWork(*Master::getWorkInfoById(1));
  until([] { return UserData::viewer()->isWorking(); });
  TransitSceneUtil::transitHome();
  reach<WorkingScene>();
}

TEST_F(HomeJourney, WhatGotLostInHisRoomShowsAsSoonAsItRests) {
  startAs("veteran", {.with = "{'hungry': 10, 'items': 'しょうじ×1'}"});
  auto home = reach<MyRoomScene>();
  // The loading icon swallows the moment between two modes: a menu is only asked for when the room
  // is idle and nothing is being fetched.
  auto openMenu = [&] {
    until([] { return isIn<FreeMode>() && !LoadingIconWithDark::isShowing(); });
    tapUntil("btnFood");
  };
  auto feed = [&] {
    openMenu();
    tap("btnFood");
    tap("cell0");
    tap("btnChange");
  };
  standIn.drop("userData eat");
  feed();
  tap("OK");
  openMenu();
  standIn.behave();
  // The answer to the meal was lost, yet the menu shows 10 + 30 = 40 as soon as the room has come
  // to rest, without a new way home.
  EXPECT_EQ(textOf("tfMeterFood"), "40 / 100");
  tapAt({480, 60});

  skip(2min);  // sooner it would be that same meal
  feed();      // the room hears of what comes after that
  see("70 / 100");
  // Both meals came in without a change of rooms. The same object must still be running, unlike
  // after the new wall below.
  EXPECT_EQ(reach<MyRoomScene>(), home);

  // Another wall is another room.
  standIn.drop("equip2");
  $userData().equip(Master::getItemInfoById(player.itemId("しょうじ")).as<ItemInfoEquipment>());
  openMenu();
  // The record knows the new wall while the menu is still open; the room is only exchanged after
  // the tap that closes it.
  until([&] { return UserData::viewer()->equipments.wallId == player.itemId("しょうじ"); });
  standIn.behave();
  tapAt({480, 60});
  until([&] { return reach<MyRoomScene>() != home; });
  EXPECT_EQ(UserData::viewer()->equipments.wallId, player.itemId("しょうじ"));
}

TEST_F(HomeJourney, AScriptedRoomPlaysOrSaysWhyNotAndLeadsBack) {
  startAs("veteran");
  auto home = reach<MyRoomScene>();
  // Three tries with the same script and different last arguments: a path that leads outside, one
  // whose files never arrive, and one that works. The first two must end with a message and back
  // in the room, with the global tab usable again.
  TransitSceneUtil::transitRunScriptScene("/script/cert/first_cert.tlk", "../outside");
  see("エラー");
  tap("OK");
  reach<MyRoomScene>();
  EXPECT_TRUE(GlobalTab::instance().enable());

  standIn.hang("food_curry");
  TransitSceneUtil::transitRunScriptScene("/script/cert/first_cert.tlk", "food_curry");
  see("読み込みに失敗しました");
  tap("OK");
  reach<MyRoomScene>();
  EXPECT_TRUE(GlobalTab::instance().enable());

  TransitSceneUtil::transitRunScriptScene("/script/cert/first_cert.tlk", "food_yakiimo");
  reach<RunScriptScene>();
  see("賞状だ");
  tapUntil("btnCamera");
  // The room was kept beneath the scripted one, so it is the same object and not a newly loaded
  // room.
  EXPECT_EQ(Director::runningScene().get(), home.get());
}

TEST_F(HomeJourney, FriendPointsAreExplainedOnceAboveTwoHundred) {
  startAs("novice", {.with = "{'friendPoint': 200}"});
  // The border itself doesn't count: 200 points are not enough, 201 are. What makes it happen once
  // is that both pages have been confirmed, after which isNecessaryShow turns false.
  EXPECT_FALSE(ExplainUsingFriendPointPopup::isNecessaryShow());
  UserData::viewer()->friendPoint = 201;
  make<ExplainUsingFriendPointPopup>()->show();
  see("200以上たまりました");
  tap("OK");
  see("友情ポイントは最大");
  tap("OK");
  until([] { return !ExplainUsingFriendPointPopup::isNecessaryShow(); });
}

TEST_F(HomeJourney, PopupsComeWhenTheRoomRestsAndOnlyIfTheyAreStillDue) {
  startAs("novice", {.with = "{'fatigue': 25}"});
  // Leads to the moment at which the room looks for waiting popups. The clock is moved on first,
  // so that the popup before doesn't hold this one back, and leaving the current mode brings the
  // room to rest again.
  auto queueAndRest = [&](const Ref<Popup>& popup) {
    skip(41s);
    PopupManager::addPopup(popup);
    reach<MyRoomScene>()->exitCurrentMode();
  };
  queueAndRest(make<AddFriendPopup>());
  see("ぽむる友を作りましょう");
  tap("OK");
  until(isIn<FreeMode>);

  queueAndRest(make<FatigueRecoveryPopup>());
  see("現在のつかれ: 25");
  tap("キャンセル");
  until(isIn<FreeMode>);
  // Made while the fatigue is still 25 and queued when it is 19. Whether it is due must therefore
  // be asked when it would be shown, not when it was made.
  auto stale = make<FatigueRecoveryPopup>();
  UserData::viewer()->fatigue = 19;
  queueAndRest(stale);
  until(isIn<FreeMode>, 2s);
  EXPECT_FALSE(shows("回復する"));

  queueAndRest(make<FourkomaPopup>());
  tap("見に行く");
  reach<FourkomaScene>();
  Director::popScene();
  until(isIn<FreeMode>);
  tapUntil("btnBath");
  pass(0.5s);
  // Measured while the menu stands still. Further down the button is tapped at this place when the
  // menu has been rising for only 0.08 seconds and the button itself is elsewhere.
  QPointF bath = placeOf("btnBath");
  tapAt(Floor);
  until(isIn<FreeMode>);

  // A quick tap on a menu that still rises isn't one beside it.
  skip(41s);
  PopupManager::addPopup(make<AddFriendPopup>());
  tapAt(Floor);
  until(isIn<MenuMode>);
  pass(0.08s);
  tapAt(bath);
  // The tap must count for the bath. Taken as one beside the menu, it would close the menu and let
  // the waiting popup in.
  reach<SelectBathScene>();
}

TEST_F(HomeJourney, TheBannerLeadsOnlyWhereItMay) {
  startAs("veteran");
  auto home = reach<MyRoomScene>();
  tap("homeBanner");
  until(InfomationWindow::isShowing);
  tap("btnClose");
  until([] { return !InfomationWindow::isShowing(); });
  pass(0.3s);
  EXPECT_TRUE(TouchManager::enableTouchArea());
  // The room's own banner has to be gone before follow() adds others, or a tap by that name might
  // hit the wrong one.
  EXPECT_FALSE(shows("homeBanner"));

  // Puts a banner with any target into the room and taps it. The half second gives a scene, window
  // or browser time to open, so that the checks can tell that none did.
  auto follow = [&](const char* func, const char* parameter) {
    auto info = make<MyRoomBanner>();
    info->func = func;
    info->parameter = parameter;
    auto banner = make<HomeBannerButton>(info, UiLoader::myRoomBanner()->clone());
    banner->setPosition(300, 200);
    home->addChild(banner);
    tap("homeBanner");
    pass(0.5s);
  };
  // None of these may lead anywhere: a scene that isn't linked, an info page given as a full
  // address, and web addresses that aren't web pages.
  for (auto [func, parameter] : {std::pair{"push_scene", "MyRoomLoadingScene"},
                                 {"info", "https://example.com/news.html"},
                                 {"web", "mailto:somebody@example.com"},
                                 {"web", "file:///etc/passwd"}}) {
    follow(func, parameter);
    EXPECT_TRUE(home->isActive() && !InfomationWindow::isShowing()) << parameter;
    EXPECT_TRUE(Device::lastAddress().isEmpty()) << parameter;
  }
  follow("web", "https://example.com/no address");  // as where there is no browser
  see("ページを開けませんでした");
  tap("OK");
  follow("web", "https://example.com/");
  EXPECT_EQ(Device::lastAddress(), "https://example.com/");
  follow("push_scene", "game.scenes::CertScene");
  reach<CertScene>();
}

TEST_F(HomeJourney, EachOfTheServersBannersLeadsSomewhere) {
  startAs("veteran");
  // Looks at the whole list, as the taps below only ever follow one banner. Those that push a
  // scene must name one that LinkedScenes knows.
  for (const Ref<MyRoomBanner>& info : Master::noticeInfoManager()->myRoomBannerList) {
    EXPECT_TRUE(info->func != "push_scene" || LinkedScenes::find(info->parameter)) << info->id;
  }
  // The first gives way when it has been shown often enough.
  for (int starts = 0; starts < 5 && UiLoader::currentMyRoomBanner()->id == 1; ++starts) restart();
  see("homeBanner");
  picture("second banner");
  tap("homeBanner");
  reach<FourkomaScene>();
  tap("closeBtn");
  reach<MyRoomScene>();
}

TEST_F(HomeJourney, ABeginnerIsPointedTheWay) {
  startAs("novice", {.with = "{'workRanks': {'1': {'count': 2}}, 'mail': [{'date': '-1h', "
                             "'from': 'yui', 'title': 'やあ', 'message': 'げんき？'}]}"});
  see("shareHintBeginnerChallenge");
  see("beginnerNavi");
  EXPECT_TRUE(textOf("mailBadge").startsWith("1"));
  pass(0.6s);
  glimpse("hints");
  tapAt(Floor);
  seeNo("beginnerNavi", 1s);  // it would cover the header

  // With the explanation done and this friend made, the beginner's hint has nothing left to say,
  // and the finger takes its place on the next way home.
  ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_NOTIFICATION);
  UserData::viewer()->friendIds.push_back(UserData::ID_TEKIPOMUL);
  comeHomeAnew();
  see("TutorialFingerRight");
  EXPECT_FALSE(shows("shareHintBeginnerChallenge"));
  glimpse("finger");
  // The finger has to stay with its button when the screen gets wider. Only the distance between
  // them is compared, as both places change.
  double gap = placeOf("btnFriend").x() - see("TutorialFingerRight")->x();
  driver.resize({1408, 640});
  EXPECT_EQ(placeOf("btnFriend").x() - see("TutorialFingerRight")->x(), gap);
  driver.resize(Album::screen());
  tap("btnCert");
  reach<CertScene>();
  EXPECT_FALSE(shows("TutorialFingerRight"));

  // At work, too.
  tap("closeBtn");
  // startJob needs the room that closing the certificates has led back to.
  startJob(1);
  TransitSceneUtil::transitHome();
  reach<WorkingScene>();
  auto goal = see("beginnerNavi"), hint = see("shareHintBeginnerChallenge");
  pass(0.6s);
  // Compared in stage coordinates, since the two may hang in different containers with origins of
  // their own.
  EXPECT_FALSE(goal->boundsIn(Stage::get()).intersects(hint->boundsIn(Stage::get())));
  tapAt(Floor);
  see("ButtonGoRoom");
  seeNo("beginnerNavi", 1s);
}

TEST_F(HomeJourney, ReturnsPlayOnceAndInPlaceOfTheGreeting) {
  startAs("novice", {.with = "{'workRanks': {'1': {'count': 2}}}"});
  startJob(1);
  skip(1h);
  auto home = comeHomeAnew();
  // The job has ended during the skipped hour. Its return comes first, then the explanation on two
  // pages, then the rise in rank, and each waits for the one before to be tapped away.
  tapUntil("「おむかえ」");
  tap("OK");
  see("おむかえすると");
  tap("OK");
  tapUntil("ランクアップ！");
  EXPECT_TRUE(home->sceneInfo().contains(QRegularExpression("ScriptMode.*WorkRankupMode")));

  // Both kinds of return keep their own flag and follow the same rules, so the loop works on
  // pointers to the flags. The greeting is made due as well, to show that it gives way.
  for (bool* isDue : {&*TravelScripts::needRunReturnScript, &*PartyScripts::needRunReturnScript}) {
    *isDue = *GreetingScripts::willOccur = true;
    // The second round comes home while the script of the first is still playing. Being cut short
    // must leave the flag set, so the script starts again.
    for (const char* when : {"at first", "since it was cut short"}) {
      home = comeHomeAnew();
      EXPECT_TRUE(home->sceneInfo().contains("ScriptMode")) << when;
      Ref<Script> script = home->scriptRuntime->currentScript();
      EXPECT_FALSE(script && script->path.contains("/greeting/"));
    }
    // The flag falls only when the script has been played to its end, and from then on coming home
    // starts no script.
    until([&] {
      tapAt(Floor);
      return !*isDue;
    });
    EXPECT_FALSE(comeHomeAnew()->sceneInfo().contains("ScriptMode"));
  }
}

TEST_F(HomeJourney, PayThatIsHeldBackComesWithWhatHasChangedMeanwhile) {
  startAs("veteran", {.with = "{'tolmi': 700, 'fatigue': 30, 'exp': 0}"});
  // A reference and not a copy: the checks after coming home count on viewer() still being the
  // same object.
  UserData& record = *UserData::viewer();
  auto pay = make<ChangeValues>();
  // Each triple is before, after and difference: 100 + 600 = 700. Holding the pay sets the
  // client's record back to the first number, though the server already has the second.
  pay->tolmi = {100, 700, 600};
  pay->fatigue = {20, 30, 10};
  pay->workJustReturned = true;
  HeldBackPay::hold(*pay);
  EXPECT_EQ(record.tolmi, 100);
  // Neither leaving the app for a second nor time alone may let the pay out.
  away(1s);
  pass(1s);
  EXPECT_EQ(record.tolmi, 100);
  EXPECT_EQ(record.fatigue, 20);
  $userData().stroke();
  until([&] { return record.fatigue != 20; });
  comeHomeAnew();
  EXPECT_EQ(record.tolmi, 700);
  // The stroke has changed the fatigue since the pay was held. The server's present number must
  // win over the 30 noted in the pay, while the tolmi arrive in full.
  EXPECT_EQ(record.fatigue, player.number("fatigue"));
}

TEST_F(HomeJourney, ABrokenNoticeOrPictureDoesntKeepHimOut) {
  // Only launched, not yet started, so that the failures are in place before the first files are
  // asked for.
  launchAs("veteran", {.with = "{'lastNoticeId': 0}", .welcome = true});
  standIn.fail(404, "/script/notice/");
  standIn.fail(404, "hammock");
  tap("btnStartApp");
  // The message comes twice and has to be confirmed each time; seeNo makes sure that the second
  // round doesn't find the first message again.
  for (int round = 0; round < 2; ++round) {
    see("もの「ハンモック」の読み込みに失敗しました。ファイルが存在しない");
    tap("OK");
    seeNo("OK");
  }
  until([] {
    PopupManager::removeAllPopup();  // whichever the loading has drawn
    return bool(Director::runningScene().as<MyRoomScene>());
  });
  tapUntil("btnCamera");
  // A notice that couldn't be loaded hasn't been read, so the number stays at 0.
  EXPECT_EQ(player.number("lastNoticeId"), 0);
}

TEST_F(HomeJourney, AnItemsOwnPastimePlaysOnceInARoomThatHasAllItNeeds) {
  startAs("veteran",
          {.with = "{'hungry': 90, 'clean': 90, 'equipments': {'clothesId': "
                   "'@船長さんのぼうし', 'tableId': '@こたつ', 'objId': '@ぼうえんきょう'}}"});
  auto home = reach<MyRoomScene>();
  QStringList played;
  // last starts out null, so whatever plays first counts. The name is added after each round, by
  // the loop's own step, when last already points to the new script.
  for (Ref<Script> last; played.size() < 3; played << last->path.section('/', -1)) {
    until([&] {
      return home->scriptRuntime->currentScript() && home->scriptRuntime->currentScript() != last;
    });
    last = home->scriptRuntime->currentScript();
    pass(6s);
    glimpse("pastime");
  }
  // The third script only has to exist. It is awaited so that the size of 2 below can show that no
  // further pastime has followed the two.
  EXPECT_EQ(played.first(2), (QStringList{"kotatsu.tlk", "telescope.tlk"}));
  EXPECT_EQ(UserDataStatusHelper::alreayGotSpecialScripts->size(),
            2u);  // the captain lacks his sea
}

TEST_F(HomeJourney, AnHourLeftAloneBringsNoError) {
  startAs("veteran", {.with = "{'level': 130, 'hungry': 100, 'clean': 100, 'fatigue': 0}"});
  auto home = reach<MyRoomScene>();
  int ended = 0;
  home->scriptRuntime->sigComplete.add(home.get(), [&] { ++ended; });
  // The hour is lived through and not skipped, as scripts have to run. More than 100 ends in 3600
  // seconds means less than 36 seconds for each on average.
  pass(1h);
  // The listener writes to a local variable, so it goes before the test does.
  home->scriptRuntime->sigComplete.removeOwner(home.get());
  EXPECT_GT(ended, 100);
  EXPECT_FALSE(Director::isShowingTamveloDialog());
  tapUntil("btnBath");
}

TEST_F(HomeJourney, RapidPlayLooksAfterTheCreature) {
  DevelopmentTools::install();
  // Set before the start, so that the switch is already on when the room begins to play.
  DevelopmentTools::setSwitch("rapidPlay");
  startAs("veteran", {.with = "{'hungry': 50, 'clean': 51, 'fatigue': 90, 'exp': 0, "
                              "'items': 'ゲンキウォーター×1'}"});
  until([] { return UserData::viewer()->fatigue == 0; });
  // One meal has added 30 to the 50, while clean stays at its 51: care is given only where a value
  // is low enough.
  EXPECT_EQ(player.number("hungry"), 80);
  EXPECT_EQ(player.number("clean"), 51);
  tapUntil("ButtonGrayOk");
}

TEST_F(HomeJourney, ItsPictureFillsTheMarginsOfOtherScreens) {
  driver.resize({1408, 640});
  startAs("veteran");
  pass(1s);
  tap("btnShop");
  pass(0.5s);
  QImage picture = driver.picture();
  // The screen is 1408 - 960 = 448 wider than the main one, 224 on each side. All three columns
  // lie in the left margin, where a grey value above 10 means something brighter than black has
  // been drawn.
  for (int x : {80, 130, 200}) EXPECT_GT(qGray(picture.pixel(x, 320)), 10) << x;
  tap("btnHome");
  auto home = reach<MyRoomScene>();
  tap("btnHome");
  pass(1s);
  // Asking for home while at home must not load another room.
  EXPECT_EQ(Director::runningScene().get(), home.get());

  driver.resize({960, 640});  // what stood at the edges comes along
  EXPECT_TRUE(canTap("btnCamera") && canTap("btnScroll"));
  tapUntil("btnBath");
  EXPECT_LT(placeOf("ctfTolmi").x(), LayoutConst::MAIN_SCREEN_WIDTH);
}

}  // namespace
