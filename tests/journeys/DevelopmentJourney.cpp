/*
 * Drives the game's development tools from end to end, through the real menus or by calling the
 * cheats and the console's named rows directly. Where tools are needed, a test switches them on
 * first, then starts a prepared player and acts. Outcomes are read from the screen, from the
 * player's stored record and at times from the viewer held in memory, so a cheat that changes one
 * side alone is noticed. Console jobs often end in a dialog, which has to be dismissed before the
 * next step can be tapped.
 */
#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/UserData.h"
#include "platform/display/Pixels.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "scenes/development/DebugScene.h"
#include "scenes/development/DevelopmentTools.h"
#include "scenes/development/cheats/DebugUtil.h"
#include "scenes/development/items/ItemCheckList.h"
#include "scenes/development/items/ItemImageCreator.h"
#include "scenes/development/party/PartyDebugScene.h"
#include "scenes/development/party/PrepareTestPlayingPartyScene.h"
#include "scenes/development/scripts/ChoiceGuestScriptScene.h"
#include "scenes/development/scripts/ScriptChoiceScene.h"
#include "scenes/development/viewers/SelectWorkAnimeScene.h"
#include "scenes/development/viewers/TestIconScene.h"
#include "scenes/development/viewers/WatchClothesScene.h"
#include "scenes/development/viewers/WatchOnsenPoseScene.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/zukan/ZukanScene.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "service/activity/TravelService.h"
#include "service/activity/WorkService.h"
#include "support/Journey.h"
#include "util/LocalLogUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct DevelopmentJourney : Journey {
  // Comes before startAs or launchAs, so the switches are already set when the game comes up. A
  // refused switch name is a fatal failure that leaves this helper before the rule is changed; the
  // calling test still runs on.
  void develop(const QStringList& switches = {}) {
    DevelopmentTools::install();
    for (const QString& name : switches) ASSERT_TRUE(DevelopmentTools::setSwitch(name));
    standIn.changeRules({{"development", true}});
  }

  /// Scrolls to it first, down and else up.
  void choose(const QString& row, Line line = Line::current()) {
    pass(0.4s);
    // Being shown and tappable is not enough, since rows also scroll past the edges. A row at y
    // 700 has to be scrolled first, and one at y 80 counts as clear just when no closeBtn is
    // shown.
    auto isClear = [&] {
      return shows(row) && canTap(row) && placeOf(row).y() < 620 &&
             (placeOf(row).y() > 100 || !shows("closeBtn"));
    };
    // Makes up to 16 drags: eight move the finger from y 360 to 100, then eight from 360 to 620,
    // so a row above the starting point is found as well. If the row never comes clear, the tap
    // below is tried anyway and reports the caller's line.
    for (int i = 0; i < 16 && !isClear(); ++i) {
      driver.drag({600, 360}, {600, i < 8 ? 100. : 620.}, 0.5);
      settle();
    }
    tap(row, line);
    pass(0.4s);
  }

  // Needs a scene that has btnEtc, such as the room. The row is looked for after EtcScene has been
  // reached, so a row of the same name elsewhere cannot be hit.
  void openMenu(const QString& row) {
    tap("btnEtc");
    reach<EtcScene>();
    choose(row);
  }

  // The long wait for the message leaves time for jobs that make many calls. Waiting for OK to go
  // matters as much: otherwise the next tap could land on the closing dialog.
  void read(const QString& message, Line line = Line::current()) {
    see(message, 90s, line);
    tap("OK", line);
    seeNo("OK", Patience, line);
  }

  // Turns a future into a step of the test, with up to 120 seconds to finish. The flag is shared
  // with the callback, so a completion that comes after this call has returned still writes to a
  // living object.
  void await(const AnyFuture& run, Line line = Line::current()) {
    auto isDone = std::make_shared<bool>();
    run.then(&Stage::get(), [isDone] { *isDone = true; });
    until([&] { return *isDone; }, 120s, line);
  }
};

TEST_F(DevelopmentJourney, TheConsoleCheatsAndMovesTheClock) {
  develop();
  startAs("veteran", {.with = "{'friendPoint': 5}"});
  // Taken before any cheat runs, because both later checks are relative to it: one hour must leave
  // the amount alone, and 24 hours must add 10.
  qint64 kmoney = player.number("kmoney");
  openMenu("デバッグ");
  reach<DebugScene>();
  picture("console");
  choose("パーティースクリプト確認");
  read("現在はパーティーイベントが開催されていません。");
  choose("友情ポイント+100");
  see("100友情ポイントを追加！");
  EXPECT_EQ(player.number("friendPoint"), 105);
  EXPECT_EQ(UserData::viewer()->friendPoint, 105);

  // With the rule off, the same row ends in a dialog to be dismissed and no loading starts. With
  // it on again, the row restarts the game one hour later, at 13:0.
  standIn.changeRules({{"development", false}});
  choose("1時間を進める");
  tap("OK");
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  standIn.changeRules({{"development", true}});
  choose("1時間を進める");
  reach<BootLoadingScene>();
  see("6/11 13:0");
  EXPECT_EQ(player.number("kmoney"), kmoney);
  // The restart loads the viewer anew. The next row is run directly instead of being tapped, so
  // nothing else would hold it back until the data is there and the loading icon has gone.
  until([] { return UserData::viewer()->isLoaded() && !LoadingIconWithDark::isShowing(); });
  settle();
  DebugScene::run("24時間を進める");
  see("10Kマネー追加！");
  see("6/12 13:0");
  EXPECT_EQ(player.number("kmoney"), kmoney + 10);
}

TEST_F(DevelopmentJourney, CheatsChangeTheRecordOneCallAfterAnother) {
  develop();
  startAs("novice", {.with = "{'items': 'いと×3'}"});
  // The items are added in order and the first failure ends the run. From 3, the first entry makes
  // 5; the unknown name then stops it, so the 50 are not added and the count stays 5 instead of
  // reaching 55.
  DebugUtil::addItems({{"いと", 2}, {"ないもの", 1}, {"いと", 50}});
  see("ないものの追加に失敗しました");
  read("途中で中止しました");
  EXPECT_EQ(player.count("いと"), 5);
  // Here an unknown name does not stop the run: it comes first, and the item after it is still
  // taken away, all five pieces at once.
  DebugUtil::decItems({"ないもの", "いと"});
  read("アイテム追加が完了しました。");
  EXPECT_EQ(player.count("いと"), 0);

  await(DebugUtil::completeTutorial());
  await(DebugUtil::changeShopLevel(UserData::viewer()->shopLevel + 2));
  // Compares the record with the viewer, not with a fixed number, to show that the cheat has
  // brought both to the same level.
  EXPECT_EQ(player.number("shopLevel"), UserData::viewer()->shopLevel);
  int level = UserData::viewer()->shopLevel + 1;
  DebugUtil::shopBuyAndLevelup(level);
  read("になりました");
  // Asks for at least the wanted level, because the cheat gets there by buying and may end above
  // it.
  EXPECT_GE(player.number("shopLevel"), level);

  auto recipe = Master::findAvailableRecipe().front();
  const Item& needed = *recipe->needItems.front();
  int before = player.count(needed.name());
  // A name that is repeated counts each time. With three copies of one product and, say, 2 pieces
  // of the material needed for each, the record must grow by 6.
  DebugUtil::addMaterialsForMakeItem(QStringList(3, recipe->makeItemInfo()->name));
  read("アイテム追加が完了しました。");
  EXPECT_EQ(player.count(needed.name()), before + 3 * needed.num);

  // Test play starts from a fixed stock, whatever was there before: points and water are set to
  // known numbers, and the material added above has to be gone.
  DebugScene::run("テストプレイ初期化");
  see("テストプレイ用の初期化をしますか？");
  tap("btnOk");
  see("初期化が完了しました");
  EXPECT_EQ(player.number("mile"), 500);
  EXPECT_EQ(player.number("friendPoint"), 2000);
  EXPECT_EQ(player.count(ItemInfoUtil::genkiWater()->name), 99);
  EXPECT_EQ(player.count(needed.name()), 0);
}

TEST_F(DevelopmentJourney, AKeyClearsTheRoomForFilming) {
  develop({"recordingMode"});
  startAs("veteran", {.luck = 0});
  see("カメラ");
  // The key works as a toggle: the first press hides the room's controls, the second brings them
  // back.
  driver.key(Qt::Key_S);
  EXPECT_FALSE(shows("カメラ"));
  driver.key(Qt::Key_S);
  see("カメラ");

  // Hidden once more before the scene change, to show that the setting also holds for the scene
  // that follows. The bonus text is checked after the speech has gone, at the point where the
  // stroking is over.
  driver.key(Qt::Key_S);
  TransitSceneUtil::transitNademawari();
  see("てへへ〜");
  EXPECT_FALSE(shows("tfDailyMile"));
  seeNo("てへへ〜");
  EXPECT_FALSE(shows("text_nadebonus_get"));
}

TEST_F(DevelopmentJourney, ViewersShowBannersPosesAndAnimations) {
  develop();
  startAs("veteran");
  openMenu("デバッグ");
  choose("広告テスト");
  tap(nth(0, "btnPlusTen"));
  tap(nth(4, "btnPlusTen"));
  EXPECT_TRUE(textOf("tfAspectRatio").startsWith("0.526"));
  picture("banner_setup");
  tap("btnNext");
  see("complete load");
  // Both rectangles are taken in the coordinates of the stage, so they can be compared even if the
  // two banners have different parents.
  EXPECT_EQ(see("expectedBanner")->boundsIn(Stage::get()),
            see("practiceBanner")->boundsIn(Stage::get()));
  // The shift of the whole picture belongs to the banner test: it is 10 while the banners are up
  // and must be back at 0 once they are closed, or later scenes would be drawn out of place.
  EXPECT_EQ(Director::offset().x(), 10);
  tap("closeBtn");
  see("btnNext");
  EXPECT_EQ(Director::offset().x(), 0);

  openMenu("デバッグ");
  choose("onsenポーズ確認");
  see("むぎわらぼうし");
  picture("bath_poses");
  tap("cursorRight");
  seeNo("むぎわらぼうし");

  // Pushed on top of the pose viewer, which is why closing it leads back there, both after a
  // readable figure and after a path that ends in the load error.
  push<WatchClothesScene>("art/chara/pomul.svg");
  see("stop_front");
  tap("cursorRight");
  seeNo("stop_front");
  picture("clothes");
  tap("btnCheck");
  read("不足しているポーズはありません。");
  tap("btnClose");
  reach<WatchOnsenPoseScene>();
  push<WatchClothesScene>("script/");
  read("読込エラー");
  tap("btnClose");
  reach<WatchOnsenPoseScene>();

  DebugScene::run("バイトアニメ確認");
  choose("conbini_pro");
  see("24fps");
  // The text stops after the first digit, since a measured average varies a little from run to
  // run.
  read("平均fps: 2");
  reach<SelectWorkAnimeScene>();
  push<ZukanScene>();
  tap("ショップ販売アイテム");
  tap("アイテムランク7");  // his shop has 3
  reach<CommonShowItemScene>();
  push<TestIconScene>();
  picture("icons");
  // A known icon file gives its own class name. An unknown one still gets an entry, with
  // icon_hatena as the fallback, while the smallobj picture gets no entry at all and must not be
  // dereferenced.
  EXPECT_EQ(ItemInfoUtil::getIconClassName(*TestIconScene::entryOf("icon_cd_waltz.svg")),
            "icon_cd_waltz");
  EXPECT_EQ(ItemInfoUtil::getIconClassName(*TestIconScene::entryOf("x.svg")), "icon_hatena");
  EXPECT_FALSE(TestIconScene::entryOf("icon_smallobj_pomul.svg"));
}

TEST_F(DevelopmentJourney, CombinationsAreTriedOutAndPicturesExported) {
  develop();
  startAs("novice", {.with = "{'level': 40}"});
  // The hat and the mat are looked up by name and become 1001 and 3005. Everything not named gets
  // the base id of its thousand, such as 4000. The second combination, which no name asks for,
  // consists of base ids alone.
  auto list = ItemCheckList::parse("むぎわらぼうし,たたみ,なし\r\n");
  EXPECT_EQ(list.getSceneData(0, list.length()),
            (std::vector<ItemCombination>{{1001, 3005, 4000, 5000, 6000},
                                          {1000, 3000, 4000, 5000, 6000}}));
  DebugScene::run("組み合わせチェック1");
  see("あかいリボン");
  picture("combinations");
  choose("あかいリボン");
  reach<MyRoomScene>();
  // Trying out a combination is more than a preview: it equips the room in the player's record
  // too.
  EXPECT_EQ(player.number("equipments.wallId"), 4002);
  read("平均fps: 2");
  seeNo("24fps");

  DebugScene::run("シリーズ名とファイル名書き出し");
  read("書き出し完了");
  EXPECT_TRUE(Files::documents("series_and_filenames.csv").read()->contains("chara/straw_hat"));
  Ref<Pixels> wall, table;
  // The future handed to await is the one that then returns, so the picture has been stored before
  // the wait ends and can be used below.
  await(ItemImageCreator::createBitmapData(4001, 2).then(
      &Stage::get(), [&](const Ref<Pixels>& drawn) { wall = drawn; }));
  await(ItemImageCreator::createBitmapData(5001, 2).then(
      &Stage::get(), [&](const Ref<Pixels>& drawn) { table = drawn; }));
  EXPECT_EQ(wall->usedArea(), QRect(0, 0, 996, 384));
  // The wall fills its area from the corner, but the table is drawn with a margin of about 8 on
  // either side. With a tolerance of 6, a left edge from 2 to 14 passes.
  EXPECT_NEAR(table->usedArea().left(), 8, 6);
  EXPECT_NEAR(table->usedArea().right(), table->width() - 8, 6);

  auto fileOf = [](const QString& kind, const ItemInfo& item) {
    return Files::documents("item_image/" + kind + "/" + item.getFileNameWithoutExtension() +
                            ".png");
  };
  // Puts a three-byte file in place of each picture except those of 3000 and 3005. The export of
  // differences then has to draw 3005, leave 3001 at its three bytes and make no file for 3000.
  for (const auto& [id, item] : Master::itemInfoManager()->itemInfoMap) {
    auto deco = item.as<ItemInfoDeco>();
    auto equipment = item.as<ItemInfoEquipment>();
    if (id == 3000 || id == 3005 || !(deco || equipment)) continue;
    fileOf(deco ? deco->typeName() : equipment->typeName(), *item).write("old");
  }
  DebugScene::run("アイテム画像書き出し(差分)");
  read("アイテム画像書き出し(差分)が完了しました");
  auto floor = [&](int id) { return fileOf("floor", *Master::getItemInfoById(id)); };
  EXPECT_EQ(Pixels::decode(*floor(3005).read()).size(), QSize(996, 360));
  EXPECT_EQ(floor(3001).size(), 3);
  EXPECT_FALSE(floor(3000).exists());
}

TEST_F(DevelopmentJourney, RapidPlayHandsOutMaterialsAndSkipsAnOuting) {
  develop({"rapidPlay"});
  // The stock is chosen so that a recipe is listed as nearly possible, which is the list the
  // button for adding materials is reached from below.
  launchAs("veteran", {.with = "{'items': 'まつのえだ×4 どんぐり×1 きりかぶテーブル×0'}"});
  reach<MyRoomScene>();
  settle();
  tap("btnShop");
  tap("btnAtelier");
  tap("btnOsusume");
  tap("あと少し");
  tap("cell0");
  tap("btnAddMaterials");
  see("を製造したい個数");
  picture("materials");
  tap("btnOk");
  read("アイテム追加が完了しました。");
  seeNo("を製造したい個数");

  await($travel().startMileTravel(*Master::findAvailableTravelInfo().front(), nullptr, nullptr));
  // Entering the travel scene with this switch on goes straight to a restart, after which the
  // outing just begun already counts as ended.
  TransitSceneUtil::transitTravelScene();
  reach<BootLoadingScene>();
  EXPECT_TRUE(UserData::viewer()->travel.isEnd());
}

TEST_F(DevelopmentJourney, OutingsAndMakingsRaiseTheAtelier) {
  develop();
  startAs("novice", {.with = "{'level': 40, 'tolmi': 90000}"});
  await(DebugUtil::completeAtelierTutorial());
  QStringList things;
  for (const auto& recipe : Master::findAvailableRecipe()) things << recipe->makeItemInfo()->name;
  // Lists each available product once, which brings the materials for one making of each. They
  // have to be in the bag before the run below, whose makings use them up.
  DebugUtil::addMaterialsForMakeItem(things);
  read("アイテム追加が完了しました。");
  await(DebugUtil::travelAndMakeAndLevelup(2));
  EXPECT_EQ(player.number("atelierLevel"), 2);
}

TEST_F(DevelopmentJourney, ATestPartyLeavesTheRoomAsItWas) {
  develop();
  startAs("veteran");
  PrepareTestPlayingPartyScene::open();
  choose("ゲスト人数: 3");
  choose("2");
  see("ゲスト人数: 2");
  picture("test_party");
  const RoomSlot& slot = *$party().data()->slot;
  // Copies, not references: the test party changes the slot, and these values are what it is
  // compared with afterwards. For the same reason the slot is fetched anew in each later check.
  auto guests = slot.partyGuests;
  int wall = slot.equipments.wallId;
  choose("テストスタート");
  see("終了 23:59");
  see("くつした、つるした？");
  picture("party_script");
  EXPECT_EQ($party().data()->slot->partyGuests.size(), 3);
  // Taps the script onward until the close button appears; the tap after that is the one that
  // closes the party.
  tapUntil("IconButtonDecoClose");
  tap("IconButtonDecoClose");
  reach<PrepareTestPlayingPartyScene>();
  see("ゲスト人数: 2");
  EXPECT_TRUE($party().data()->slot->partyGuests == guests);
  EXPECT_EQ($party().data()->slot->equipments.wallId, wall);
  choose("戻る");
  reach<DebugScene>();
  tap("closeBtn");
  reach<EtcScene>();
}

TEST_F(DevelopmentJourney, AnAuthorPlaysScriptAfterScript) {
  develop({"isDevelopScriptMode"});
  launchAs("veteran");
  // In this mode the game opens on the list of scripts instead of in the room, and after a script
  // has been played the list comes back, known by its 更新 button.
  reach<ScriptChoiceScene>();
  choose("greeting/");
  choose("戻る");
  see("更新");
  choose("talk/");
  picture("scripts");
  // Part of a file name is enough, so this takes a script of the folder without depending on what
  // it is called.
  choose(".tlk");
  reach<MyRoomScene>();
  tapUntil("更新");
}

TEST_F(DevelopmentJourney, GuestsPlayTheirScriptsAtAnyLevel) {
  develop({"guestRoomTest"});
  startAs("veteran");
  openMenu("ゲストルーム");
  reach<PartyDebugScene>();
  qint64 before = player.number("friendPoint");
  choose("Kマネーと友情ポイント追加");
  until([&] { return player.number("friendPoint") == before + 1000; });
  choose("訪問したことのあるゲスト一覧");
  tap("closeBtn");
  choose("ゲストスクリプト");
  reach<ChoiceGuestScriptScene>();
  settle();
  // Picks a guest by position, so the list must have come to rest first; otherwise the tap could
  // hit a neighbour or nothing.
  tapAt({300, 110});
  see("LV");
  QString title = textOf("tfTitle");
  tap("btPlus");
  EXPECT_NE(textOf("tfTitle"), title);
  picture("guest_scripts");
  choose("初回あいさつ");
  reach<MyRoomScene>();
}

TEST_F(DevelopmentJourney, TheConsoleFillsTalksAndDiscardsEventItems) {
  develop();
  startAs("veteran");
  openMenu("デバッグ");
  choose("次回起動時広告");
  see("次回起動時広告を表示します");
  DebugScene::run("会話時間増やす");
  see("はなせる回数を100回にしました");
  EXPECT_EQ(player.number("talkPoint"), 100);
  DebugScene::run("イベントアイテム未所持にする");
  tap("btnOk");
  // This message comes while the job is still running, and the closing dialog follows it. The wait
  // for the loading icon then keeps the next row from starting on top of unfinished work.
  see("賞状を破棄完了", 90s);
  read("アイテム追加が完了しました。");
  until([] { return !LoadingIconWithDark::isShowing(); });
  DebugScene::run("リソースのキャッシュクリア");
  read("キャッシュをクリアしました");
}

TEST_F(DevelopmentJourney, CheatsImitateRewardsBuyAndInspect) {
  develop();
  startAs("novice");
  openMenu("デバッグ");
  await(DebugUtil::completeTutorial());
  DebugUtil::addTolmiLikeNadebonus();
  read("Gをゲット！");
  DebugUtil::shopBuyAndCompleteRank(999);  // has no items, and still costs one purchase
  read("999ランクをコンプしました。(回数:1)");
  DebugUtil::showWorkInfoAndCert(8);
  see("クリップボードにコピーしました");
  DebugUtil::decVt2017Items();
  read("アイテム追加が完了しました。");
  await(DebugUtil::checkAllOnsenPose());
  DebugUtil::showScreenSize();
  see("fullScreen");
}

TEST_F(DevelopmentJourney, RapidPlaySkipsAJob) {
  develop({"rapidPlay"});
  launchAs("veteran");
  reach<MyRoomScene>();
  settle();
  auto job = Master::getWorkInfoById(8);
  await($work().startWork(*job));
  // The job has just been started in the record, yet its scene gives way to a restart and the
  // room, and the viewer no longer counts as working.
  TransitSceneUtil::transitWorkingScene(job, false);
  reach<BootLoadingScene>();
  reach<MyRoomScene>();
  EXPECT_FALSE(UserData::viewer()->isWorking());
}

TEST_F(DevelopmentJourney, TestPlayMovesAnOutingOn) {
  develop({"isTestPlay"});
  startAs("veteran");
  await($travel().startMileTravel(*Master::findAvailableTravelInfo().front(), nullptr, nullptr));
  TransitSceneUtil::transitTravelScene();
  see("btnLater");
  tap("btnLater");
  reach<BootLoadingScene>();
  // The clock has not moved: it still shows the hour the player started at.
  see("6/11 12:0");
}

TEST_F(DevelopmentJourney, ThePartyMenuOutlastsItsOwnDeletions) {
  develop({"guestRoomTest"});
  startAs("veteran");
  openMenu("ゲストルーム");
  reach<PartyDebugScene>();
  // Rows that delete data stand in the middle on purpose: the ones after them must still be found
  // and tapped in the same menu. The last row's message is awaited because adding the invitations
  // takes a while.
  for (const char* row :
       {"データ トレース", "製造可能なアイテム", "訪問可能なゲスト", "パーティー終了",
        "持ち帰り枠拡張", "清掃(Kマネー)", "清掃(トルミ)", "スクリプトテスト",
        "[DEBUG]パーティー終了時間にする", "[DEBUG]パーティー終了&清掃済みにする",
        "[DEBUG]データ 削除", "[DEBUG]イベントデータ 削除", "シンプルパーティー床付与",
        "チュートリアルアイテム付与", "全ゲスト一覧", "訪問したことのあるゲスト一覧",
        "[DEBUG]ItemInfoGuestCard"}) {
    choose(row);
  }
  see("招待状の追加が完了しました", 60s);
  tap("closeBtn");
  choose("ゲストスクリプト");
  reach<ChoiceGuestScriptScene>();
}

TEST_F(DevelopmentJourney, AGuestShowsHisRoomAsForTheFirstTime) {
  develop();
  startAs("veteran");
  openMenu("ゲストスクリプト");
  reach<ChoiceGuestScriptScene>();
  settle();
  tapAt({300, 110});
  see("LV");
  choose("はじめての部屋");
  see("ここが、うち。");
}

TEST_F(DevelopmentJourney, AListedPlayerReadsHisLog) {
  startAs("veteran");
  // Being on this list opens the log but not the console, so develop() is left out here and the
  // missing デバッグ row is checked.
  LocalLogUtil::setDevelopers({player.id()}, {});
  LocalLogUtil::initialize(player.id());
  // The tag in the text shows that a log line is displayed as written and not read as markup.
  LocalLogUtil::log("<b>gap=12");
  // Has to succeed, or the check that the list leaves out files that are no logs would pass
  // without having tested anything.
  ASSERT_TRUE((LocalLogUtil::logRootDirectory() / "notes.md").write("x"));
  tap("btnEtc");
  see("ログ");
  EXPECT_FALSE(shows("デバッグ"));
  choose("ログ");
  see("202506111200.txt");
  EXPECT_FALSE(shows("notes.md") || shows("btnReturn"));
  choose("202506111200.txt");
  see("12:00> <b>gap=12");
  see("btnReturn");
  picture("log");
  tap("btnReturn");
  choose("戻る");
  reach<EtcScene>();
}

}  // namespace
