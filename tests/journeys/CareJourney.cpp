/*
 * Plays the care of the creature in its room: meals, baths, talks, strokes, wonders and the cure
 * for fatigue, along with the scripts that act them out. The tests go round in a circle: openMenu
 * waits for the free mode and opens the menu, a tap or choose starts something, and talkThrough or
 * rest waits until the room is free again. The player's record exists twice, on the server and in
 * UserData::viewer(); a test that needs both to agree at once changes both, and some set them
 * apart on purpose.
 */
#include "helper/player/OwnerDataLocator.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "platform/ads/PracticeAds.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/CareChoice.h"
#include "scenes/home/care/MenuMode.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/RoomLoadingBaseScene.h"
#include "scenes/room/modes/KurageExplainMode.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/SelectItemScene.h"
#include "scenes/work/SelectWorkScene.h"
#include "script/PomulFeeling.h"
#include "script/ScriptLoader.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "support/FixedBanner.h"
#include "support/Grid.h"
#include "support/Habits.h"
#include "support/ScriptedRoom.h"
#include "ui/GlobalTab.h"
#include "util/waiting/LoadingIcon.h"

namespace {

struct CareJourney : Habits {
  // Where the first answer stands when a talk asks something.
  static constexpr QPointF FirstAnswer{200, 585};

  // False away from home too, so it can be waited for while scenes change.
  template <class Mode>
  static bool isIn() {
    return home() && home()->currentMode().as<Mode>();
  }

  /// When all that plays is over, and has given everything back.
  void rest(Line line = Line::current()) {
    // The free mode alone isn't enough: a script that ends without unlocking the tab bar and the
    // touches, or leaves the loading icon, would block the player, so that is checked after each
    // one.
    until(isIn<FreeMode>, Patience, line);
    EXPECT_TRUE(GlobalTab::instance().enable()) << line.line();
    EXPECT_TRUE(TouchManager::enableTouchArea()) << line.line();
    EXPECT_FALSE(LoadingIcon::isShown()) << line.line();
  }
  void talkThrough(Line line = Line::current()) {
    // Taps the answer and the floor in turn, as it can't know whether a question or plain words
    // come next. 200 taps of 0.4 s make 80 s at most, after which rest reports a talk that won't
    // end.
    for (int taps = 0; taps < 200 && !isIn<FreeMode>(); ++taps) {
      tapAt(taps % 2 ? Floor : FirstAnswer);
      pass(0.4s);
    }
    rest(line);
  }
  void openMenu(Line line = Line::current()) {
    // The menu opens from the free mode alone, so whatever still plays has to end first.
    rest(line);
    tapUntil("btnBath", line);
    pass(0.4s);
  }
  /// From the menu, or from the fatigue window.
  void choose(const char* button, int itemId, Line line = Line::current()) {
    // Opens a list, picks the item by its id and confirms. Being declared here, it hides any
    // choose that the base brings, so buttons without a list are tapped directly in these tests.
    tap(button, line);
    chooseIn(*this, itemId, line);
    tap("btnChange", line);
  }
  // A part of the script's path is enough. False if he isn't at home or nothing plays.
  static bool plays(const char* file) {
    Ref<Script> script = home() ? home()->scriptRuntime->currentScript() : nullptr;
    return script && script->path.contains(file);
  }
  std::string meter(const char* name) {
    // Keeps what stands before the first space, so a text that starts "40 " gives "40".
    return textOf(QString("tfMeter") + name).section(' ', 0, 0).toStdString();
  }
  // As text, to compare directly with what meter reads.
  std::string onServer(const char* field) { return std::to_string(player.number(field)); }
};

TEST_F(CareJourney, ADayWithTheCreature) {
  startAs("novice", {.with = "{'hungry': 10, 'clean': 20, 'exp': 0, 'fatigue': 30}"});
  // Long enough for the creature to begin something by itself. The first tap then leaves the room
  // in the free mode, and the second one opens the menu.
  pass(5.5s);
  tapAt(Floor);
  pass(0.5s);
  EXPECT_TRUE(isIn<FreeMode>());
  tapAt(Floor);
  until(isIn<MenuMode>);
  pass(0.5s);
  glimpse("menu");

  choose("btnFood", 0);
  pass(6s);
  glimpse("meal");
  EXPECT_FALSE(GlobalTab::instance().enable());
  see("ごちそうさま");
  // The meter keeps its old 10 while the creature says thanks, and goes up by 30 to 40 once the
  // scene is over.
  EXPECT_EQ(meter("Food"), "10");
  seeNo("btnSkip");
  EXPECT_EQ(meter("Food"), "40");
  pass(0.7s);
  glimpse("fed");

  openMenu();
  choose("btnBath", 7000);
  see("Bath01");
  pass(2s);
  glimpse("bath");
  tap("btnSkip");
  // The skip must end the bath nearly at once and take the tub away with it.
  until(isIn<FreeMode>, 0.5s);
  EXPECT_FALSE(shows("Bath01"));

  // Collects the paths of both talks; two entries at the end mean that the second wasn't the first
  // again.
  std::set<QString> talks;
  for (int i = 0; i < 2; ++i) {
    // A talk needs points, and the local record wouldn't learn of the server's new ones by itself,
    // so both are set.
    player.change("{'talkPoint': 3}");
    UserData::viewer()->talkPoint = 3;
    openMenu();
    tap("btnTalk");
    until(isIn<ScriptMode>);
    pass(2s);
    glimpse("talk");
    talks.insert(home()->scriptRuntime->currentScript()->path);
    EXPECT_FALSE(GlobalTab::instance().enable());
    talkThrough();
  }
  EXPECT_EQ(talks.size(), 2u);
  EXPECT_TRUE(talks.begin()->contains("/personality/"));
  *PomulFeeling::current = PomulFeeling::NORMAL;

  // The new level takes all fatigue away, and the stroke shows only its own share of that.
  player.change("{'exp': 50}");
  openMenu();
  tap("btnNaderu");
  see("Nadenade");
  pass(1s);
  glimpse("stroke");
  see("てへへ〜");
  // 30 less the stroke's 5 shows as 25 first; the new level brings it to 0 only afterwards.
  EXPECT_EQ(textOf("fatigue_change_value").right(2), "-5");
  EXPECT_EQ(meter("Tired"), "25");
  pass(0.3s);
  glimpse("stroked");
  until(isIn<LevelupMode>);
  pass(1.7s);
  glimpse("new level");
  EXPECT_EQ(textOf("tfLevel"), "3");
  see("パンやさんのバイトができるようになりました");
  EXPECT_FALSE(shows("ゆきおろしのバイトができるようになりました"));  // in June
  until([&] { return meter("Tired") == "0"; });
  talkThrough();

  // From here on the numbers come from the server, which shows that the meal and the bath were
  // kept there: 10 + 30 and 20 + 30.
  restart();
  openMenu();
  EXPECT_EQ(textOf("tfLevel"), "3");
  EXPECT_EQ(meter("Food"), "40");
  EXPECT_EQ(meter("Bath"), "50");
  tap("btnNaderu");
  see("しばらく時間がたたないと効果がありません");
  openMenu();
  tapAt(Floor);
  rest();
}

TEST_F(CareJourney, BoughtMealsBathsAndWonders) {
  startAs("veteran", {.with = "{'hungry': 10, 'clean': 0, 'exp': 0, 'fatigue': 100, 'items': "
                              "'やきいも×2 おんせんのもと×1 やくようおんせんのもと×1 "
                              "こうきゅうおんせんのもと×1 ゲンキウォーター×1 ハッピーフラワー×1 "
                              "友情バッジ×1'}"});
  openMenu();
  choose("btnFood", 5);
  see("eat_special");
  pass(4s);
  glimpse("special meal");
  rest();
  EXPECT_EQ(player.count("やきいも"), 1);

  player.change("{'fatigue': 100}");
  for (auto [id, tub] : {std::pair{7001, "Bath02"}, {7002, "Bath03"}, {7003, "Bath04"}}) {
    openMenu();
    choose("btnBath", id);
    see(tub);
    pass(2s);
    glimpse(tub);
    until([&] { return shows("fatigue_change_value"); });
    // Compared with the server instead of a fixed number, since each bath takes away its own share
    // of the fatigue.
    EXPECT_EQ(meter("Tired"), onServer("fatigue"));
  }

  player.change("{'fatigue': 40}");
  UserData::viewer()->fatigue = 40;
  struct Wonder {
    int id;
    const char *effect, *alert;
  };
  for (auto [id, effect, alert] : {Wonder{20002, "EffectEnergy", "ゲンキウォーターの効果で"},
                                   {20003, "EffectHappyFlower", "ハッピーフラワーの効果で"},
                                   {20001, "FriendBadge", "友情バッジの効果で"}}) {
    openMenu();
    choose("btnFushigi", id);
    see(effect);
    for (int i = 0; i < 2; ++i) {
      // Two pictures of each effect, 1.2 s apart, as it moves.
      pass(1.2s);
      glimpse(effect);
    }
    tapUntil(alert);
    tap("OK");
  }
  openMenu();
  EXPECT_EQ(meter("Tired"), "0");
  see("tfHappyFlower");
  tap("btnItem");
  glimpse("balloon");
  tap("btnNormal");
  reach<SelectItemScene>();
  tap("closeBtn");
  // The balloon was still open behind the item list, so this tap closes it, and its button can't
  // be tapped any more.
  tap("btnItem");
  EXPECT_FALSE(canTap("btnNormal"));
  tap("transparentKingPointButton");
  tap("btnClose");
  seeNo("btnClose");
  EXPECT_TRUE(isIn<MenuMode>());
}

TEST_F(CareJourney, TheMenuFollowsTheTutorialAndTheBanner) {
  // 65 and 66 lie on both sides of a limit: the food button bobs at 65, and the bath button stays
  // still at 66.
  startAs("novice", {.with = "{'hungry': 65, 'clean': 66, 'workRanks': {'1': {'count': 2}}}"});
  auto bobbing = [&] {
    auto menu = ModeHolder::get<MenuMode>();
    std::set<QString> names;
    // Looks four times, 0.2 s apart, because a button is at the top of its bob only for a moment.
    // The set sorts the names, so the order in which they are caught doesn't matter.
    for (int i = 0; i < 4; ++i, pass(0.2s)) {
      for (TmButton* button : menu->careButtons()) {
        if (button->y() == -6) names.insert(button->name());
      }
    }
    return QStringList(names.begin(), names.end()).join(' ').toStdString();
  };
  auto reopen = [&] {
    tapAt(Floor);
    openMenu();
  };
  UserData& record = *UserData::viewer();
  record.talkPoint = 0;
  openMenu();
  EXPECT_EQ(bobbing(), "btnFood btnNaderu");
  // With a single job done, only the work button is to bob. The menu is opened anew to take the
  // changed record into account.
  record.workRanks.begin()->second->count = 1;
  reopen();
  EXPECT_EQ(bobbing(), "btnWork");

  double usual = placeOf("btnBath").y();
  // A banner 50 high at the bottom must lift the buttons by 50 and leave them within reach;
  // without it they go back to where they were.
  FixedBanner::put({0, 590, 960, 50});
  EXPECT_NEAR(placeOf("btnBath").y(), usual - 50, 1);
  EXPECT_TRUE(canTap("btnBath"));
  FixedBanner::remove();
  EXPECT_NEAR(placeOf("btnBath").y(), usual, 1);

  // After the first job he is to go shopping.
  record.flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, false);
  reopen();
  for (const char* name : {"btnFood", "btnNaderu", "btnItem"}) EXPECT_TRUE(canTap(name)) << name;
  for (const char* name : {"btnTalk", "btnWork", "btnFushigi", "btnDeco"}) {
    EXPECT_FALSE(canTap(name)) << name;
  }
  glimpse("in the tutorial");
}

/// The idle scripts that place pictures of their own.
TEST_F(CareJourney, PastimesAndWishesShowTheirPictures) {
  startAs("novice");
  for (QString name :
       {"reading", "tutorial/first_want_work", "tutorial/first_want_shop",
        "tutorial/first_want_bath", "tutorial/first_want_stroke", "tutorial/first_want_equip"}) {
    ScriptLoader::load("app:/script/wait/" + name + ".tlk")
        .then(home().get(), [](const Ref<Script>& script) { home()->runScript(script); });
    until([&] { return plays(qPrintable(name)); });
    pass(name == "reading" ? 5s : 2.5s);
    // The last part of the name tells the picture: first_want_work gives text_please_work.
    if (name != "reading") EXPECT_TRUE(shows("text_please_" + name.section('_', -1)));
    glimpse(name.section('/', -1));
    rest();
  }

  // It may ask again just as he goes to choose.
  auto askAgain = [room = home()](const QString& wish) {
    ScriptLoader::load("app:/script/wait/tutorial/first_want_" + wish + ".tlk")
        .then(room.get(), [=](const Ref<Script>& script) { room->scriptRuntime->run(script); });
  };
  openMenu();
  tap("btnBath");
  reach<SelectItemBaseScene>();
  // The wish starts in the room while the list lies over it, so the meal or bath chosen next must
  // clear its picture away. The room is held by askAgain itself, as home() needn't find it from
  // there.
  askAgain("bath");
  pick();
  tap("btnChange");
  see("スキップ");
  EXPECT_FALSE(shows("text_please_bath"));

  openMenu();
  tap("btnWork");
  reach<SelectWorkScene>();
  askAgain("work");
  tap("work_konbini");
  tap("btnGoWork");
  see("スキップ");
  EXPECT_FALSE(shows("text_please_work"));
}

TEST_F(CareJourney, APastimeThatIsCutShortLeavesNeitherItsPaceNorItsLight) {
  startAs("novice", {.with = "{'hungry': 0, 'clean': 90, 'exp': 0}"});
  Ref<RoomContainerBase> room = home()->roomContainer();
  // Counted before anything plays. A fade adds a layer, so a number above this one tells that a
  // darkness is still there.
  const int layers = room->charaContainer->numChildren();
  // Slows the walk to a tenth, darkens the room and then waits for a minute, so that it is certain
  // to be cut short with both still in force.
  auto pastime = Script::createFromString(
      "change_walk_speed\t0.1\nfade_out\t0.1\t0\t0\t0\t0.5\t1\nwait_time\t60\nend");
  auto loop = make<IdleLoop>(home().get(), [&] { return Futures::success(*pastime); });
  auto cutShortBy = [&](const char* script) {
    // The room's own loop could start a pastime right after the first end, so it is paused and
    // then what may have begun is ended as well.
    home()->scriptRuntime->end();
    home()->idleLoop->pause();
    home()->scriptRuntime->end();
    loop->start();
    // Cutting it short before the darkness is there would prove nothing.
    until([&] { return room->charaContainer->numChildren() > layers; });
    loop->pause();
    home()->pomul()->setX(149);
    home()->runScript(*Script::createFromString(script));
    pass(1.5s);
  };
  // From 149 to 249 in 1.5 s is possible at the usual pace, but not at the tenth of it that the
  // pastime had set.
  cutShortBy("walk_yoko\t249\nwait_move\nwait_time\t9\nend");
  EXPECT_EQ(home()->pomul()->x(), 249);
  EXPECT_EQ(room->charaContainer->numChildren(), layers);
  cutShortBy("fade_out\t0.1\t0\t0\t0\t0.5\t1\nwait_time\t9\nend");
  // The darkness that a script brings itself must stay: clearing up after the pastime may take
  // only the pastime's own layer.
  EXPECT_EQ(room->charaContainer->numChildren(), layers + 1) << "it keeps the script's night away";
  // This loop was made by the test, beside the room's own, so the test has to end it.
  loop->dispose();
}

TEST_F(CareJourney, EveryMealAndPastimeOfTheServerPlaysToItsEnd) {
  startAs("veteran", {.with = "{'clean': 100, 'fatigue': 0}"});
  auto playThrough = [&](const Future<Ref<Script>>& loading, const QString& name) {
    Ref<Script> script;
    loading.then(home().get(), [&](const Ref<Script>& one) { home()->runScript(script = one); });
    until([&] { return bool(script); });
    // The script counts as over when another, or none, has taken its place.
    until([&] { return home()->scriptRuntime->currentScript() != script; }, 60s);
    EXPECT_TRUE(script->faults.isEmpty()) << qUtf8Printable(name + script->faults.join(' '));
    EXPECT_TRUE(home()->pomul()->visible()) << qUtf8Printable(name);
  };
  int meals = 0;
  // Takes the ids from 4 upwards and stops at the first that is no food, so a new meal with the
  // next id is covered by itself.
  for (int id = 4; auto food = Master::getItemInfoById(id).as<ItemInfoFood>(); ++id, ++meals) {
    player.change("{'hungry': 0, 'exp': 0, 'items': '" + food->name + "×1'}");
    // A full creature would refuse the meal, so both records go back to hungry each time.
    UserData::viewer()->hungry = 0;
    playThrough(CareChoice::feed(food, home().get()), food->name);
    EXPECT_EQ(player.count(food->name), 0) << qUtf8Printable(food->name);
  }
  // Without this the test would also pass if the very first id were no food and the loop didn't
  // run at all.
  EXPECT_GT(meals, 10);
  for (QString name : {"captain", "conductor", "crown", "detective", "frog", "ghost", "penguin",
                       "shishiodoshi", "spacesuit", "tango"}) {
    playThrough(ScriptLoader::load("/script/wait/" + name + ".tlk"), name);
  }
}

TEST_F(CareJourney, TheTenthBathBringsACertificateAndAWordAboutIt) {
  // Nine baths are counted already, so the one below is the tenth.
  startAs("novice", {.with = "{'clean': 20, 'exp': 0, 'own': {'counter': {'bathSelf': 9}}}"});
  openMenu();
  choose("btnBath", 7000);
  tap("btnSkip");
  see("ピカピカのぽむる");
  restart();  // it is still to be shown then
  tapUntil("btnOk");
  tap("btnOk");
  tapUntil("ピカピカの賞状だ");
  talkThrough();
  // Once the certificate and the talk have been seen, another start must go straight to the quiet
  // room.
  restart();
  rest();
  EXPECT_FALSE(home()->sceneInfo().contains("ScriptMode"));
}

TEST_F(CareJourney, ACreatureThatCantSaysWhy) {
  startAs("veteran", {.with = "{'hungry': 100, 'clean': 100, 'friendPoint': 199}"});
  auto expectRefusal = [&](const char* file) {
    until([&] { return plays(file); });
    talkThrough();
  };
  openMenu();
  choose("btnFood", 0);
  expectRefusal("manpuku");
  openMenu();
  choose("btnBath", 7000);
  expectRefusal("no_bath");
  // Both refusals are decided before anything is sent, so the server must have heard of neither.
  EXPECT_EQ(standIn.seen("tamvelo/userData eat") + standIn.seen("tamvelo/userData bath"), 0);

  UserData::viewer()->clean = UserData::viewer()->hungry = 0;
  // With both at 0 hunger is named first. After that round hunger goes up to 1, and the smell is
  // the reason that is left.
  for (const char* words : {"おなかがからっぽで", "じぶんのにおいが"}) {
    openMenu();
    tap("btnWork");
    see(words);
    talkThrough();
    UserData::viewer()->hungry = 1;
  }

  openMenu();
  tap("ButtonHealFatigue");
  see("友情Ptがたりません");
  tap("OK");
  seeNo("OK");
  EXPECT_TRUE(isIn<MenuMode>());
  // One point more reaches the price of 200, and with no fatigue the other reason for refusing
  // comes up.
  UserData::viewer()->friendPoint = 200;
  UserData::viewer()->fatigue = 0;
  tap("ButtonHealFatigue");
  see("つかれがたまっていません");
  tap("いいえ");
  seeNo("いいえ");
  tapAt(Floor);
  rest();
}

TEST_F(CareJourney, TooTiredForAJobHeIsShownTheWaysToRecover) {
  startAs("veteran", {.with = "{'fatigue': 100, 'clean': 50, 'exp': 0, 'friendPoint': 400, "
                              "'items': 'おんせんのもと×2'}"});
  // Leads up to the fatigue window: he is made fully tired in both records, picks a job, is turned
  // down and reads on to the ways to recover.
  auto refuseJob = [&] {
    player.change("{'fatigue': 100}");
    UserData::viewer()->fatigue = 100;
    openMenu();
    tap("btnWork");
    tap("btnGoWork");
    reach<SelectWorkScene>();
    tap("work_panya");
    tap("btnGoWork");
    tapUntil("少しずつ減っていきます");
    tap("OK");
    see("btnVideo");
  };
  openMenu();
  tap("ButtonHealFatigue");
  tap("はい");
  // One cure takes 50 off and costs 200 of the 400 points. The second one, from the window further
  // below, uses up the rest.
  EXPECT_EQ(textOf("fatigue_change_value").right(3), "-50");

  refuseJob();
  PracticeAds::setOutcome(PracticeAds::Outcome::ClosedEarly);
  tap("btnVideo");
  // Time for a wrong reward to arrive, since a video that was closed early must leave the fatigue
  // at 100.
  pass(3s);
  EXPECT_EQ(player.number("fatigue"), 100);
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnVideo");
  see("fatigue_change_value");
  // A video watched to its end takes 10 off, from 100 to 90.
  EXPECT_EQ(meter("Tired"), "90");

  refuseJob();
  picture("window");
  // The second video comes too soon after the first, so the window tells the minutes left and
  // keeps the button locked.
  EXPECT_TRUE(textOf("tfInterval").endsWith("分で利用可能"));
  EXPECT_FALSE(canTap("btnVideo"));
  tap("btnFriendPoint");
  tap("いいえ");
  tap("btnFriendPoint");
  tap("はい");
  rest();
  EXPECT_EQ(player.number("friendPoint"), 0);

  refuseJob();
  tap("btnFushigi");
  // Closing the list leads back to the window, from which the bath can still be chosen.
  tap("closeBtn");
  choose("btnBath", 7001);
  see("Bath02");
  EXPECT_FALSE(shows("btnVideo"));
  rest();
  EXPECT_EQ(player.count("おんせんのもと"), 1);
  EXPECT_FALSE(AdBannerManager::instance().isRestrict);

  refuseJob();
  tap("btnClose");
  rest();
  // Giving up on the window must hand the room back to its own life, so a script has to start
  // there soon.
  until([] { return home()->scriptRuntime->isRunning(); }, 2s);
}

/// Two taps that a busy device hands over together.
TEST_F(CareJourney, AButtonTappedTwiceStartsOneScript) {
  startAs("veteran");
  openMenu();
  QPointF place = placeOf("btnNaderu");
  // No time passes between the two, so the second tap comes before the game had a moment to act on
  // the first.
  for (int taps = 0; taps < 2; ++taps) {
    driver.press(place);
    driver.release();
  }
  pass(0.3s);
  EXPECT_TRUE(home()->currentMode().as<MenuMode>());
  EXPECT_FALSE(GlobalTab::instance().enable());
}

TEST_F(CareJourney, WhatFailsIsToldAndCostsNothing) {
  startAs("veteran", {.with = "{'hungry': 10, 'clean': 10, 'fatigue': 50, "
                              "'items': 'やきいも×1 ゲンキウォーター×1 ハッピーフラワー×1'}"});
  ClientStatus::instance().setFlag(ClientFlagId::FIRST_EAT, false);
  // Only the script of the meal fails here. The food must not be used up for a meal that can't be
  // shown.
  standIn.fail(500, "/script/eat/");
  openMenu();
  choose("btnFood", 5);
  tap("OK");
  rest();
  EXPECT_EQ(player.count("やきいも"), 1);

  // He has used it up on another device.
  player.change("{'items': 'ハッピーフラワー×0'}");
  openMenu();
  choose("btnFushigi", ItemInfoFushigi::ID_HAPPY_FLOWER);
  see("アイテムがたりません。");
  // Long enough for the effect's own words to come if it played after all, as their absence says
  // nothing before that.
  pass(20s);
  EXPECT_FALSE(shows("あたまの中が"));
  tap("OK");
  rest();

  // Now the server refuses the meal and the bath themselves; the toast must come and the scene,
  // with its skip button, must not stay.
  standIn.fail(500, "userData");
  for (auto [button, id, toast] : {std::tuple{"btnFood", 0, "ごはんを食べさせるのに失敗しました"},
                                   {"btnBath", 7000, "おふろにいれるのに失敗しました"}}) {
    openMenu();
    choose(button, id);
    see(toast);
    EXPECT_FALSE(shows("btnSkip"));
    tap("OK");
  }
  // None of the failed meals may count as the first one.
  EXPECT_FALSE(ClientStatus::instance().getFlag(ClientFlagId::FIRST_EAT));
  openMenu();
  tap("btnNaderu");
  tap("OK");

  UserData::viewer()->talkPoint = 1;
  // No talk exists for such a personality, so fetching one fails although he has a point for it.
  UserData::viewer()->personality = "unheard_of";
  openMenu();
  tap("btnTalk");
  see("会話スクリプトの取得に失敗しました。");
  tap("OK");

  openMenu();
  choose("btnFushigi", 20002);
  reach<ErrorScene>();
  see("ゲンキウォーターの使用に失敗しました");
  EXPECT_FALSE(shows("ゲンキウォーターの効果で"));
}

TEST_F(CareJourney, TheJellyfishAsksWhereBannersAreToStand) {
  startAs("veteran");
  // Makes it the case that the question is about: banners at the side are on, and his answer has
  // to turn them off.
  ClientConfig::instance().enableSideBanner = true;
  home()->runScript(SystemScripts::createExplainSideBannerScript());
  tapUntil("これが、下のバナーだよ");
  tapUntil("下に表示");
  glimpse("question");
  tap("下に表示");
  talkThrough();
  EXPECT_FALSE(ClientConfig::instance().enableSideBanner);
  // Noted on the server, not just on this device.
  EXPECT_TRUE(player.hasFlag(FlagId::COMPLETE_EXPLAIN_SIDE_BANNER));
}

}  // namespace
