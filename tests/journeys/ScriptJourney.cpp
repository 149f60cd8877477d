/*
 * Feeds small scripts to the loader and the runtime and watches what they do to the room, the
 * player's data and the sound. serve() puts a text behind a path, begin() loads and starts it, and
 * finish() waits for its end; a script that waits for a tap has to get it before finish(). Loading
 * needs the room as owner of its callbacks, so enter() comes first in each test. Several tests
 * stop a script halfway with end(), or start another over it, to see that what it took is given
 * back.
 */
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/RoomContainerBase.h"
#include "script/Keywords.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptLoader.h"
#include "script/ScriptRuntime.h"
#include "service/CacheService.h"
#include "service/Services.h"
#include "support/Album.h"
#include "support/Journey.h"
#include "support/ScriptedRoom.h"
#include "ui/InfomationWindow.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/loader/Cache.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"

namespace {

struct ScriptJourney : Journey {
  const QString meal = "/script/eat/yakiimo.tlk";
  Ref<ScriptedRoom> room;
  Ref<ScriptRuntime> runtime;

  // Waits for the room to rest, so that no script of its own is running when a test starts one.
  void enter(const Start& start = {}) {
    startAs("veteran", start);
    Director::replaceScene(make<ScriptedRoom::Loading>());
    room = reach<ScriptedRoom>();
    runtime = room->scriptRuntime;
    until([&] { return room->rests(); });
  }
  // Returns the script or the error once one of them has come. The callbacks belong to the room,
  // so a load before enter() has no owner.
  Result<Ref<Script>> load(const QString& url, bool noCache = false, Ref<Script> blank = nullptr) {
    std::optional<Result<Ref<Script>>> outcome;
    auto take = [&](const auto& came) { outcome.emplace(came); };
    ScriptLoader::load(url, noCache, blank)
        .then(room.get(), [&](const Ref<Script>& s) { take(s); }, [&](const Error& e) { take(e); });
    until([&] { return outcome.has_value(); });
    return *outcome;
  }
  /// The server answers that path with this text. ">" stands for a tab.
  void serve(const QString& path, QString text) {
    standIn.trouble({{"status", 200}, {"body", text.replace('>', '\t')}}, path);
  }
  // Adds the closing end and goes round the cache, because tests reuse the same path for different
  // texts. Returns while the script is still running.
  Ref<Script> begin(const QString& text, QString path = "/script/test.tlk") {
    serve(path, text + "\nend");
    Ref<Script> script = *load(path, true);
    runtime->run(script);
    return script;
  }
  void finish() {
    // The limit turns a script that hangs into a message instead of a test that doesn't end.
    if (!driver.until([&] { return !runtime->isRunning(); }, 30)) fail("the script never ends");
  }
  // Lists each extra creature as its number followed by its user's id, if it has one: 1sora is
  // number 1 with sora's data, while 3 alone has no user.
  QString crowd() {
    QStringList names;
    for (const Ref<Chara>& one : room->roomContainer()->additionalChara) {
      names << QString::number(one->id) + (one->userData ? one->userData->id : "");
    }
    return names.join(' ');
  }
};

TEST_F(ScriptJourney, TheDeviceKeepsOnlyWhatIsAScript) {
  enter();
  const QString path = "/script/a.tlk";
  auto commandsOf = [&](bool noCache = false) { return (*load(path, noCache))->commands.size(); };
  serve(path, "<html>メンテナンス中</html>");
  // A page of HTML gives an empty script and isn't kept, so the next load asks the server again
  // and gets the real one.
  EXPECT_EQ(commandsOf(), 0u);
  serve(path, "end");
  EXPECT_EQ(commandsOf(), 1u);
  serve(path, "end\nend");
  // Going round the cache gets the new text with two commands but doesn't store it, so the plain
  // load after it still finds the old one.
  EXPECT_EQ(commandsOf(true), 2u);
  EXPECT_EQ(commandsOf(), 1u);
  Ref<Cache> cache = $cache().getOrCreateCache("script");
  // The stored form is a length in two bytes followed by the text: 0 and 3 for the three letters
  // of end.
  EXPECT_EQ(cache->get(path), QByteArray("\0\3end", 5));
  // Three kinds of bad entry: a right length but no script inside, a length of 9 (octal 11) with
  // three letters following, and too few bytes for a length. Each has to be fetched anew, which
  // gives two commands.
  for (auto broken : {QByteArray("\0\6<html>", 8), QByteArray("\0\11end", 5), QByteArray("e")}) {
    cache->put(path, broken);
    EXPECT_EQ(commandsOf(), 2u);
  }
  // A full address is accepted if it begins like the server's own. The same path under another
  // host name is refused, and so is an app path that leads out of its folder.
  EXPECT_EQ((*load(standIn.url("/cdn" + path)))->commands.size(), 2u);
  EXPECT_FALSE(load(standIn.url("/cdn" + path).replace("127.0.0.1", "localhost")));
  EXPECT_FALSE(load("app:/../standin/content" + meal));

  standIn.fail(404, "gone.tlk");
  auto blank = Script::createBlankScript();
  EXPECT_TRUE(load("/script/gone.tlk", false, blank)
                  .error()
                  .message.endsWith("/script/gone.tlkの取得に失敗しました。"));
  // The script handed in carries the error and stays not ready. A room that waits for it can tell
  // by this that it should go on.
  EXPECT_TRUE(blank->loadingError && !blank->isReady);
  see("load error /script/gone.tlk");

  // Without its clip it is ready all the same, and plays.
  standIn.fail(404, "food_yakiimo");
  blank = Script::createBlankScript();
  EXPECT_TRUE(
      load(meal, false, blank).error().message.endsWith("food_yakiimo.svgの取得に失敗しました。"));
  // The load reports the missing clip as an error, but the script itself is complete and can be
  // run.
  EXPECT_TRUE(blank->isReady && !blank->loadingError);
  runtime->run(blank);
  until([&] { return !room->pomul()->visible(); });
  runtime->end();
  // The script had hidden the creature; stopping it halfway has to bring the creature back.
  EXPECT_TRUE(room->pomul()->visible());
}

TEST_F(ScriptJourney, ASpecialMealAndAReportReachTheServer) {
  enter({.with = "{'hungry': 10, 'tolmi': 100, 'items': 'やきいも×2'}"});
  int had = player.count("やきいも");
  // Tells the script which food is eaten and has to be set before it starts. One piece of it is
  // gone at the end.
  runtime->data = Master::getItemInfoById(player.itemId("やきいも"));
  Ref<Script> script = *load(meal);
  runtime->run(script);
  see("SpecialEatCurtain");
  see("eat_special");
  pass(3s);
  picture("meal");
  EXPECT_TRUE(shows("food10"));
  EXPECT_FALSE(room->pomul()->visible());
  seeNo("eat_special");
  finish();
  EXPECT_TRUE(room->header->visible());
  EXPECT_EQ(script->faults, QStringList());
  EXPECT_EQ(player.count("やきいも"), had - 1);

  had = player.count("おにぎり");
  begin(
      "get_tolmi>0>50\nget_tolmi>0>20\nadd_hungry>0>-10\nadd_item>0>1>2\nadd_item>0>1>1\n"
      "flag_on>0>50\nset_personality>0>6\nset_personality>0>32\ncflag_on>100\ncflag_on>128\n"
      "tap_wait\nload>talk>0\nwait_loadscript\nshow_change_values");
  pass(0.5s);
  // A client flag is set at once, whereas the gains are held back until the load after the tap
  // sends them; the 100 below is still the starting amount.
  EXPECT_TRUE(ClientStatus::instance().getFlag(100));
  EXPECT_EQ(UserData::viewer()->tolmi, 100);
  int hungry = UserData::viewer()->hungry;
  tapAt({10, 300});
  see("性格がロマンチストになりました");
  finish();
  // The second get_tolmi replaces the first: 100 and 20 make 120, not 170. Items add up instead, 2
  // and 1 making the 3 below.
  EXPECT_EQ(player.number("tolmi"), 120);
  EXPECT_EQ(player.number("hungry"), hungry - 10);
  EXPECT_EQ(player.count("おにぎり"), had + 3);
  EXPECT_EQ(player.text("personality"), "roman");
  EXPECT_TRUE(player.hasFlag(50));

  // This gain is refused: the dialog's OK leads back to the home scene, and the stored amount
  // stays at 120.
  begin("get_tolmi>0>99999\nload>talk>0\nwait_loadscript>1");
  tap("OK");
  reach<MyRoomScene>();
  EXPECT_EQ(player.number("tolmi"), 120);
}

TEST_F(ScriptJourney, OthersComeAndGo) {
  enter({.with = "{'friendIds': ['tekipomul', 'sora']}"});
  begin(
      "add_chara>kuma>3>60>300\nadd_chara_at>kuma>4>440>300>99\ntap_wait\n"
      "remove_chara>4\nadd_friend_chara>140>370>360>370\ntap_wait");
  pass(0.4s);
  EXPECT_EQ(crowd(), "3 4");
  tapAt({10, 300});
  see("お助けぽむる");
  // Number 4 was removed. Of the two friends sora comes, and the second place goes to a creature
  // without user data.
  EXPECT_EQ(crowd(), "3 1sora 2");
  picture("friends", {{Flaw::SpillingText, "Chara"}});  // over the furniture
  runtime->end();
  EXPECT_EQ(crowd(), "");

  // An action with an end is waited for once, even if it is over already; a loop by its rounds.
  auto secondsOf = [&](const QString& text) {
    begin(text);
    int first = Director::currentFrame();
    finish();
    return (Director::currentFrame() - first) / 24.0;
  };
  EXPECT_EQ(secondsOf("action>ojigi\nwait_action>1"), secondsOf("action>ojigi\nwait_action>3"));
  // The bow is over long before the four seconds are, so waiting for it then adds next to nothing.
  EXPECT_LT(secondsOf("action>ojigi\nwait_time>4\nwait_action>1"), 4.4);
  EXPECT_NEAR(secondsOf("action>yorokobi\nwait_action>3"),
              3 * secondsOf("action>yorokobi\nwait_action>1"), 0.3);
  // Nobody has number 7, and waiting for an absent creature must not hold the script up.
  EXPECT_LT(secondsOf("set_target>7\nwait_action>1"), 0.3);

  standIn.fail(500, "completeTalk");
  begin(
      "add_current_guest>1>100>370\nif_find_valentine>a\nlabel:a\ncomplete_first_visit\nwait_loadscript\n"
      "complete_wish_start\ntap_wait",
      "/script/guest/first_visit/neko.tlk");
  // Both failures are reported on screen, yet the script goes on to its last tap_wait with the
  // guest in place.
  see("会話完了に失敗しました");
  see("ゲストが見つかりません");
  EXPECT_EQ(crowd(), "1");

  // A clip that never comes ends the game only while its script waits for it.
  standIn.hang("penguin");
  auto waiting = ScriptBuilder::build().addCharaRightSide("penguin", 1, 370).end().toScript();
  runtime->run(waiting);
  pass(1s);
  EXPECT_TRUE(LoadingIcon::isShown());
  runtime->end();
  // Longer than the runtime waits for a clip. The script was stopped before, so running out of
  // time must have no effect here.
  skip(21s);
  pass(0.2s);
  EXPECT_FALSE(LoadingIcon::isShown());
  EXPECT_EQ(Director::runningScene(), room.get());
  runtime->run(waiting);
  pass(0.2s);
  // The same wait once more, this time with the script still running, and now it ends in the
  // error.
  skip(21s);
  see("キャラリソースの取得に失敗しました。");
}

TEST_F(ScriptJourney, PicturesWindowsAndMusic) {
  enter();
  auto script = begin(
      "show_loader_right>/item/case/king>0>100\nshow_loader_in_room>/item/case/king>20>50>99\n"
      "show_sprite>text_please_bath>220>20>0\nshow_sprite>text_please_work>220>100>5\n"
      "exec_process>show_tutorial_finger_at_tab_shop\ntap_wait\n"
      "hide_loader>/item/case/king\nremove_sprite>text_please_bath\ntap_wait");
  double gap = placeOf("btnShop").x() - see("TutorialFingerRight")->x();
  driver.resize({1408, 640});
  // The finger has to follow its tab when the screen gets wider, so the distance between them is
  // compared and not the place.
  EXPECT_EQ(placeOf("btnShop").x() - see("TutorialFingerRight")->x(), gap);
  driver.resize(Album::screen());
  // In the order of the commands above. Both show the same picture, one beside the room and one
  // inside it, where the room's own scale must not change its width.
  Ref<Loader> right = script->attachedLoader[0].loader, inRoom = script->attachedLoader[1].loader;
  EXPECT_NEAR(right->x() + right->width(), ScreenResolutionUtil::getMainScreenRect().right(), 0.01);
  EXPECT_NEAR(inRoom->boundsIn(*room).width(), right->width(), 0.01);
  picture("hints");
  tapAt({10, 300});
  seeNo("おふろに");
  // hide_loader takes away the first of the two with that address. The other stays until the
  // script ends.
  EXPECT_TRUE(!right->isOnStage() && inRoom->isOnStage());
  runtime->end();
  EXPECT_FALSE(inRoom->isOnStage());
  seeNo("バイトに");
  seeNo("TutorialFingerRight");

  int wall = UserData::viewer()->equipments.wallId, floor = UserData::viewer()->equipments.floorId;
  begin(QString("set_x>0\nif_equip>%1,1>a\nadd_x>1\nif_equip>%1, %2>a\nadd_x>2\nlabel:a\n"
                "if_guest>0>b\nadd_x>4\nif_owner>b\nadd_x>8\nlabel:b")
            .arg(wall)
            .arg(floor));
  finish();
  // Adds up the steps that weren't jumped over: 1, because wall and floor don't both match the
  // first pair; not 2, because the second pair matches; 4, because no guest is there; not 8,
  // because the owner is at home.
  EXPECT_EQ(room->pomul()->x(), 5);

  Ref<XSound> before = XSoundManager::currentBgm();
  begin(
      "bgm_play>sound/bgm/none.mp3\nbgm_play>../sound/bgm/pomul_theme.mp3\nalert>$user_nameへ\n"
      "bgm_play>sound/bgm/pomul_theme.mp3\ntap_wait\nbgm_room");
  see(UserData::viewer()->userName + "へ");
  // A track that doesn't exist and a path that leads upwards leave the music as it was. The third
  // track starts after the alert is closed, and bgm_room brings the first one back.
  EXPECT_EQ(XSoundManager::currentBgm(), before);
  tap("OK");
  until([&] { return XSoundManager::currentBgm() != before; });
  pass(0.2s);
  tapAt({10, 300});
  finish();
  EXPECT_EQ(XSoundManager::currentBgm(), before);

  // Windows that outlast their script give back what they took, and wake no other.
  begin("show_item_window>16033>1");
  until([&] { return room->restrictTabEnable; });
  // A wait of -1 has no end, so this script stops running only if something wakes it. Closing the
  // older script's window must not do that.
  runtime->run(ScriptBuilder::build().waitTime(-1).end().toScript());
  tap("closeBtn");
  until([&] { return !room->restrictTabEnable; });
  EXPECT_TRUE(runtime->isRunning());
  begin("info_page>" + standIn.url("/cdn/tamvelo_info/index.html"));
  until(InfomationWindow::isShowing);
  runtime->run(ScriptBuilder::build().waitTime(-1).end().toScript());
  tap("btnClose");
  // Leaves time for a late callback of the closed page to reach the new script, if there were one.
  pass(2s);
  EXPECT_FALSE(InfomationWindow::isShowing());
  EXPECT_TRUE(runtime->isRunning());
  EXPECT_TRUE(TouchManager::enableTouchArea());
}

TEST_F(ScriptJourney, NoKeywordBreaksOnWildArguments) {
  enter();
  QList<QStringView> words = Keyword::all().keys();
  // A fixed order makes a failure come up at the same keyword in each run.
  std::ranges::sort(words);
  ASSERT_FALSE(words.isEmpty());
  for (QString wild : {"-2147483648", "1e300", "x", "0"}) {
    for (QStringView word : words) {
      // Fills all the places a keyword can take: one with two arguments becomes the word, a tab,
      // x, a tab and x.
      QString line = word.toString() + ('\t' + wild).repeated(Keyword::all()[word].mostArguments);
      QString whom = wild == "x" ? "set_target\t9\n" : "";
      // The long wait keeps the script alive after its keyword, so the next run() always comes
      // upon one in progress.
      runtime->run(*Script::createFromString(whom + line + "\nwait_time\t9\nend"));
      pass(1s / 24.0);
    }
  }
  // None of the lines may have thrown the player out of the room.
  EXPECT_EQ(Director::runningScene(), room.get());
}

}  // namespace
