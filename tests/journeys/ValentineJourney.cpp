/*
 * Drives the Valentine party feature through its screens as a player would, and checks some of its
 * rules directly with small tables. A journey begins with startAs, which sets up the player, then
 * alternates between tapping, waiting for a text or scene, and comparing what the screen shows
 * with what player reports. standIn makes chosen requests fail or drag until behave() is called,
 * so steps that need a good answer come after that call. Later steps lean on the points and pieces
 * left by earlier ones, so their order within a journey matters.
 */
#include "helper/party/ReplayGuard.h"
#include "helper/valentine/V2018Cache.h"
#include "helper/valentine/ValentinePartyRoomImage.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/valentine/PastValentineTopScene.h"
#include "scenes/valentine/ValentineTopScene.h"
#include "scenes/valentine/editor/LayoutValentinePartyRoomScene.h"
#include "scenes/valentine/guests/MemoryScene.h"
#include "scenes/valentine/guests/SelectValentineGuestScene.h"
#include "scenes/valentine/level/ShowAddValentineExpTask.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "script/scripts/ValentineScripts.h"
#include "support/Detour.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "ui/InfomationWindow.h"
#include "util/TransitSceneUtil.h"

namespace {

// The room opens as soon as init(false) has answered. The two detours below also go through
// ValentineUtil::openWhenLoaded before they change the scene.
const Detour toValentineRoom("valentine room", [] {
  Detour::openAfter($v2018().init(false), [] { TransitSceneUtil::transitValentinePartyRoomTop(); });
});

const Detour toValentinePage("valentine page", [] {
  Detour::openAfter($v2018().init(false), [] {
    ValentineUtil::openWhenLoaded([] { Director::replaceScene(classOf<ValentineTopScene>()); });
  });
});

const Detour toValentineEditor("valentine editor", [] {
  Detour::openAfter($v2018().init(false), [] {
    ValentineUtil::openWhenLoaded([] { TransitSceneUtil::transitLayoutValentinePartyRoomScene(); });
  });
});

// Steps shared by the journeys below. They don't navigate on their own: place() and equip() expect
// the room editor to be open, and readHelp() a screen that has the given button.
struct ValentineJourney : Journey {
  // Noon on a day inside the event, which the page gives as 2/1 to 3/14. The party times in
  // nextPartyText's table are chosen around this hour.
  static constexpr auto InEvent = "2025-02-14 12:00";

  /// In the list that is open. Without a name, the first.
  void choose(const QString& name = {}, Line line = Line::current()) {
    // The caller's line is handed on, so that a failing tap is reported where choose() was called
    // and not here.
    tap(cellIn(*this, name), line);
  }
  // Adds a movable piece. After btnChange the editor asks for a position: the tap at the given
  // point moves the piece there, and the button that was waited for fixes it.
  void place(const QString& name, QPointF at) {
    tap("btnAdd");
    choose(name);
    tap("btnChange");
    see("この位置に決定");
    // A tap while the screen still moves could miss the point, so it has to come to rest first.
    settle();
    tapAt(at);
    tap("この位置に決定");
  }
  // For kinds with a single place in the room, such as wall, table or music, so there is no
  // position to confirm as in place(). It returns without waiting for the piece's picture.
  void equip(const char* tab, const QString& name) {
    tap("btnKagu");
    tap(tab);
    choose(name);
    tap("btnChange");
  }
  // The title serves twice: as the name of the page that must be opened and as the name of the
  // picture taken of it.
  void readHelp(const char* button, const QString& title) {
    tap(button);
    until(InfomationWindow::isShowing);
    EXPECT_TRUE(InfomationWindow::initialUrl().endsWith("/" + title + ".html"));
    picture(title);
    // The button is looked up in the top layer, so that one of the same name in the scene beneath
    // isn't hit.
    tapAt(placeOf(Director::topLayerSprite()->find("btnClose")));
    until([] { return !InfomationWindow::isShowing(); });
  }
  int points() { return textOf("tfValentine").toInt(); }
  // Waiting for the airport here lets the same step serve the way from the shop and the return
  // from the party room.
  void choosePartyAtAirport() {
    reach<AirPortScene>();
    tap("バレンタインパーティー");
  }
};

// The number is cut, not rounded: 1 of 15 is 6.666…, which becomes 6.66 and not 6.67. A total of 0
// must give 0% as well, although there is nothing to divide by.
TEST(ValentineRules, ChancesAreCutToFourLetters) {
  for (auto [weight, total, text] :
       {std::tuple(1, 8, "12.5%"), {1, 15, "6.66%"}, {5, 5, "100%"}, {0, 5, "0%"}, {0, 0, "0%"}}) {
    EXPECT_EQ(SelectValentineGuestScene::chanceText(weight, total), text);
  }
}

// Exactly half still counts: with 4 made and 2 placed the hint shows, with 3 made and 2 placed it
// doesn't. The first and last rows lie outside that rule: a single piece made brings the hint even
// with 9 placed, and after 7 it stays away even with none placed.
TEST(ValentineRules, TheHintComesWhileHalfOfWhatWasMadeIsUnplaced) {
  for (auto [made, placed, shows] :
       {std::tuple(1, 9, true), {3, 1, true}, {3, 2, false}, {4, 2, true}, {7, 0, false}}) {
    EXPECT_EQ(ValentineUtil::needsHelpAfterMaking(made, placed), shows) << made << " " << placed;
  }
}

// The values are given out of order to show that the text sorts them downwards. バレンタイン leads, four
// others follow, and 和風 with its 1 point drops out.
TEST(ValentineRules, TheSharedTextNamesTheFourStrongestParameters) {
  auto status = make<V2018RoomStatus>();
  status->effectedParamValues = {{"バレンタイン", 120}, {"シンプル", 20}, {"クール", 40},
                                 {"和風", 1},           {"アニマル", 9},  {"インテリ", 8}};
  EXPECT_EQ(
      ValentinePartyRoomTopScene::shareMessage("%1", *status),
      "%1のパーティールームは、バレンタインらしさ120点、クール40点、シンプル20点、アニマル9点、インテリ8点です。");
}

// One long journey from the shop to the reward of a party. The player starts one point short of
// the next level (39 of 40), so that the single party at the end is sure to raise it.
TEST_F(ValentineJourney, DecoratesTheRoomAndHasANewGuest) {
  startAs(
      "veteran",
      {.with =
           "{'items': 'ハートのチョコ箱×1 ラブレター×1 バラのはなたば×1 ハートのかべ×1 チョコケーキのテーブル×1',"
           " 'own': {'valentine': {'exp': 39}}}",
       .date = InEvent,
       .luck = 100});
  tap("btnShop");
  tap("btnAirport");
  choosePartyAtAirport();
  see("39 / 40");
  picture("airport");
  tap("btnRoom");
  reach<ValentinePartyRoomTopScene>();
  see("btnDetail");
  picture("room");
  // The room scores 28 before anything is added; the sums further down build on this.
  EXPECT_EQ(points(), 28);
  EXPECT_EQ(player.count("チョコレートのかべ"), 1);

  tap("btnEditRoom");
  tap("btnAdd");
  // A piece above the player's level can be looked at, but the button to place it stays disabled.
  choose("きのこのランプ");
  see("以上で配置可能");
  EXPECT_FALSE(see<TmButton>("btnChange")->isEnabled());
  picture("locked");
  // Going to another tab and back shows the cell anew when its picture is already loaded. The
  // darkening must be there in that case too, not just after a first load.
  tap("tabCeiling");
  tap("tabSmallObj");
  EXPECT_TRUE(cellIn(*this, "きのこのランプ")->icon()->icon()->colors() ==
              ColorMatrix::brightness(0.25F))
      << "its picture has come long ago";
  tap("closeBtn");
  place("ハートのチョコ箱", {120, 390});
  // The box alone adds 11 to the 28.
  EXPECT_EQ(points(), 39);
  place("ラブレター", {420, 480});
  place("バラのはなたば", {640, 440});
  EXPECT_EQ(points(), 82) << "with the combination's 15, and 5% for five kinds";

  // A piece whose picture doesn't come neither counts nor is saved.
  standIn.fail(404, "item/wall/hearts");
  // The first try ends back in the editor with the score unchanged at 82. Only after behave() can
  // the same choice succeed, so the two calls aren't a duplicate.
  equip("tabWall", "ハートのかべ");
  reach<LayoutValentinePartyRoomScene>();
  settle();
  EXPECT_EQ(points(), 82);
  standIn.behave();
  equip("tabWall", "ハートのかべ");
  equip("tabTable", "チョコケーキのテーブル");
  tap("btnObject");  // it stands in the table's place all the same
  see("btnDetial");
  see("シンプル");
  picture("editor");
  // Remembered here to be compared with the room's own score after saving: editor and room must
  // arrive at the same number.
  int edited = points();
  EXPECT_GT(edited, 110);
  // The chances are asked for before btnComplete, so they must come from the room as it stands in
  // the editor and not from the saved one.
  tap("btnGuest");
  tap("guest_kurage");
  see("足りません");
  EXPECT_EQ(textOf("tfRate"), "0%");
  picture("chances");
  tap("guest_tono");
  EXPECT_NE(textOf("tfRate"), "0%") << "the saved room wouldn't draw him";
  tap("btnClose");

  tap("btnComplete");
  reach<ValentinePartyRoomTopScene>();
  // The id is read from the player's stored data, which shows that the save arrived and not just
  // that the scene changed.
  EXPECT_EQ(player.number("own.valentine.equipments.tableId"), 5256);
  tap("btnDetail");
  EXPECT_EQ(textOf("tfScore").toInt(), edited);
  picture("score");
  tap("種類数『バレンタイン』5種配置");
  see("×1.05");
  settle();
  // The running scene may itself be shifted sideways, so its x is added to the expected place; 2
  // units of difference are allowed.
  EXPECT_NEAR(placeOf("tfKind").x(), 480 + Director::runningScene()->x(), 2);
  picture("kind_bonus");
  tapAt({30, 600});
  tap("組み合わせ『こくはくセット』");
  see("+15");
  settle();
  tapAt({30, 600});
  tap("closeBtn");
  tap("btnClose");

  choosePartyAtAirport();
  tap("btnGoByMile");
  tap("btnSelect");
  tap("btnSkip");
  see("NEW!");
  pass(1s);
  glimpse("party");
  // The party is brought to its end by moving the clock on two hours and starting the game again,
  // so its result must survive a restart.
  skip(2h);
  restart();
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) {
    tap(slot);
    // Without a name the first entry of the list is taken; who comes along doesn't matter here.
    choose();
    tap("btnChoice");
  }
  tap("btnComplete");
  reach<MyRoomScene>();
  tapUntil("キキーッ");
  glimpse("first_meeting");
  tapUntil("パーティーのゲスト");
  EXPECT_EQ(textOf("tfCount"), "1回");
  picture("result");
  tap("hintButton");
  see("バレンタインレベル5以上で");
  picture("hint");
  tap("OK");
  tap("btnOk");
  // The meter first shows the state before the party, then the rise to level 4.
  see("39 / 40");
  glimpse("meter");
  see("バレンタインレベルアップ！");
  pass(0.9s);
  glimpse("fanfare");
  see("ハートルビーSが販売される");
  see("バラのはなたばをゲットした！");
  picture("cards");
  tap("おみやげ一覧");
  see("LV4で入手できるおみやげ");
  tap("closeBtn");
  tap("btnOk");
  seeNo("ショップ販売");
  EXPECT_EQ(player.number("own.valentine.level"), 4);
}

// Covers the page's entry and exits: a failed load that leaves the player in the shop, the way
// back scene by scene, and a room whose data don't come in time.
TEST_F(ValentineJourney, TheBannerLeadsToThePageOnceItsDataHaveCome) {
  Player visitor = meet("novice");
  standIn.fail(500, "valentine2018 getData");
  startAs("veteran", {.date = InEvent});
  tap("btnShop");
  tap("btnInfoBanner");
  tap("OK");
  reach<ShopTopScene>();
  standIn.behave();
  tap("btnInfoBanner");
  see("2025/2/1 0:00 〜 3/14 23:59");
  see("ただいまパーティー開催中!");
  picture("top");

  // Asks as the second player, so it tests what others are given and not what this player's screen
  // shows.
  auto wallForVisitor = [&] {
    QJsonValue seen = visitor.call("tamvelo/valentine2018 getOtherData", "['" + player.id() + "']");
    return seen["equipments"]["wallId"].toInt();
  };
  EXPECT_EQ(wallForVisitor(), player.itemId("チョコレートのかべ"));
  tap("btnConfig");
  picture("config");
  tap("checkbox");
  tap("btnOk");
  reach<ValentineTopScene>();
  // After the checkbox, visitors get 森のかべ, the wall that the editor journey below finds in use at
  // home, instead of the party room's wall.
  EXPECT_EQ(wallForVisitor(), player.itemId("森のかべ"));

  tap("btnRoom");
  tap("btnCamera");
  settle();
  // In camera mode the editing button must be out of the way; closeBtn leaves that mode, and the
  // next tap needs the button back.
  EXPECT_FALSE(shows("btnEditRoom"));
  tap("closeBtn");
  tap("btnEditRoom");
  tap("btnKagu");
  choose("チョコレートのかべ");
  EXPECT_TRUE(see<TmButton>("btnChange")->isEnabled()) << "with which everybody begins";
  choose("森のかべ");
  see("『ナチュラル』は");
  tap("closeBtn");
  tap("btnClose");
  tap("はい");
  reach<ValentinePartyRoomTopScene>();
  tap("btnClose");
  reach<ValentineTopScene>();
  tap("btnClose");
  reach<ShopTopScene>();

  // A room that never comes is given up.
  standIn.slow(600, "addV2018Items");
  // With both counts at zero the room has to request addV2018Items, whose answer is held back by
  // the line above.
  UserData::viewer()->getOrCreateItem(3269)->num = UserData::viewer()->getOrCreateItem(4307)->num =
      0;
  TransitSceneUtil::transitValentinePartyRoomTop();
  see("読み込みに失敗しました。");
  tap("OK");
  reach<MyRoomScene>();
}

// Follows the editor through things that are in use at home, a save that fails and one that is
// refused. In both cases the layout must stay in the editor, so that the player can try again.
TEST_F(ValentineJourney, TheEditorSharesThingsWithHomeAndOutlastsAFailedSave) {
  startAs(
      "veteran",
      {.with = "{'items': 'ラブレター×2 チョコレートのかべ×1 チョコレートのゆか×1 ハートのかべ×1',"
               " 'own': {'valentine': {'level': 10}}}",
       .date = InEvent});
  TransitSceneUtil::transitValentinePartyRoomTop();
  // The panel arrives while another screen lies over it.
  reach<ValentinePartyRoomTopScene>();
  until([&] { return shows("btnDetail"); });
  tap("btnGuest");
  pass(2s);
  tap("btnClose");
  tap("btnDetail");
  readHelp("btnHint", "180209valentine_item_bonus");
  tap("closeBtn");

  tap("btnEditRoom");
  equip("tabWall", "森のかべ");
  see("アイテムは自分の部屋に配置されているので");
  tap("OK");
  tap("tabCd");
  choose("なみまのオルゴール");
  tap("btnChange");
  // No music may be playing yet, so bgm() is checked before its name is read. The later wait can
  // do without, as a tune is running by then.
  until([] { return RoomBgmLocator::bgm() && RoomBgmLocator::bgm()->name().contains("nami"); });
  tap("btnAdd");
  choose("ティーポット");
  tap("btnChange");
  see("パーティールームの配置数: 0個\n自分の部屋の配置数: 1個");
  picture("in_use");
  tap("OK");
  tap("tabSearch");
  tap("inputText");
  // The line break at the end submits the search.
  type("ラブレター\n");
  tap("cell0");
  picture("found");
  tap("btnChange");
  tap("この位置に決定");
  // One letter brings 28 to 39, and removing it below must lead back to 28.
  EXPECT_EQ(points(), 39);

  tap("btnLayoutedList");
  choose("ラブレター");
  picture("placed");
  tap("btnRemove");
  tap("closeBtn");
  reach<LayoutValentinePartyRoomScene>();
  EXPECT_EQ(points(), 28);
  place("ラブレター", {420, 480});

  standIn.fail(500, "setEquipments");
  tap("btnComplete");
  see("エラー");
  tap("OK");
  standIn.behave();
  // The player's stored letters vanish while the editor still holds one. The next save is refused
  // and names the missing piece, yet the score of 39 shows that it wasn't taken off.
  player.change("{'items': 'ラブレター×0'}");
  tap("btnComplete");
  see("ラブレター");
  picture("missing");
  tap("OK");
  EXPECT_EQ(points(), 39);
  tap("btnClear");
  tap("はい");
  // Clearing removes the letter but not the music: the save that follows still stores なみまのオルゴール.
  until([&] { return points() == 28; });
  tap("btnComplete");
  reach<ValentinePartyRoomTopScene>();
  EXPECT_EQ(player.number("own.valentine.equipments.cdId"), player.itemId("なみまのオルゴール"));

  // Music that isn't saved doesn't stay.
  player.change("{'items': 'こもれびワルツ×2'}");
  // The loaded data get the same count by hand, so that the editor offers the new tune without a
  // reload.
  UserData::viewer()->getOrCreateItem(2002)->num = 2;
  tap("btnEditRoom");
  equip("tabCd", "こもれびワルツ");
  until([] { return RoomBgmLocator::bgm()->name().contains("komorebi"); });
  tap("btnClose");
  tap("はい");
  reach<ValentinePartyRoomTopScene>();
  EXPECT_TRUE(RoomBgmLocator::bgm()->name().contains("nami"));
}

TEST_F(ValentineJourney, HintsHelpAndTheWayToTheHighestLevel) {
  startAs("veteran", {.with = "{'items': 'ハートルビーS×1'}", .date = InEvent});
  push(make<AtelierScene>(), ValueMap{{"recipe", Master::getItemInfoById(16100)}});
  tap("btnMake");
  see("btnCompleteSoon");
  // Making takes time, so the clock is moved on until the piece is finished.
  skip(25min);
  tapUntil("製造したアイテムは、自分の部屋ではなく");
  picture("atelier_hint");
  tap("OK");
  see("いろいろなゲストをまねいて");
  tap("OK");
  tap("closeBtn");
  reach<MyRoomScene>();

  // A level's present must be usable at that level, or the player would be given something he
  // can't place yet.
  for (int level = 2; level <= 18; ++level) {
    Ref<ItemInfo> present = $v2018().master()->getLevelInfo(level)->bonus->itemInfo();
    EXPECT_LE(ValentineUtil::getNeedValentineLevelForUseItem(*present), level) << "its own present";
  }

  V2018& data = *$v2018().data();
  // Plays the meter's animation for an invented gain. The triples hold before, after and change,
  // as in 15, 18 and 3; for the experience the last is the 900 gained, not the difference of the
  // first two. The data are set to the final state before the task starts, with 0 of 0 standing
  // for the highest level.
  auto gain = [&](int from, int to) {
    auto changes = make<ChangeValues>();
    changes->v2018Exp = {5, 0, 900};
    if (from != to) {
      changes->v2018Level = {from, to, to - from};
      changes->v2018NeedExp = {300, 0, -300};
    }
    data.level = to;
    data.exp = data.needExp = 0;
    return make<ShowAddValentineExpTask>(Director::runningScene(), changes)->start();
  };
  gain(15, 18);
  // These are the values from before the gain, not the zeros already in the data.
  see("5 / 300");
  for (int level = 16; level <= 18; ++level) {
    see("バレンタインレベルアップ！");
    // Waiting for the banner to go lets the next pass count a new one, so three levels must give
    // three banners.
    seeNo("バレンタインレベルアップ！");
  }
  see("MAX");
  glimpse("max");
  see("ハートルビーLの出現確率がアップ");
  EXPECT_EQ(textOf("tfLevel"), "18");
  tap("btnOk");
  // At the highest level nothing rises: the meter shows MAX, leaves by itself and brings no
  // presents.
  gain(18, 18);
  see("MAX");
  seeNo("MAX");
  EXPECT_FALSE(shows("パーティーおみやげ"));

  Director::replaceScene(classOf<ValentineTopScene>());
  see("MAX");
  readHelp("btnHelp", "180209valentine");
  readHelp("btnHint", "180209valentine_hint");
  tap("btnGift");
  see("LV18で入手できるおみやげ");

  Ref<TravelInfo> party = ValentineUtil::partyTravelInfo();
  // The day is still 2/14, shortly after noon. A party later today is told by its time alone, one
  // after midnight also by its date, and one that was over at 10:00 gives no text.
  for (auto [start, text] : {std::pair("2025-02-14T23:30+09:00", "次のパーティーは23:30から"),
                             {"2025-02-15T00:05+09:00", "次のパーティーは2/15 0:05から"},
                             {"2025-02-14T09:00+09:00", ""}}) {
    auto from = QDateTime::fromString(start, Qt::ISODate);
    party->durations.all = {{from, from.addSecs(3600)}};
    EXPECT_EQ(ValentineTopScene::nextPartyText(*party), text);
  }
}

TEST_F(ValentineJourney, OnlyTheNewestPictureOfThisPlayersRoomIsKept) {
  Player other = meet("novice");
  startAs("veteran", {.date = InEvent});
  // Waits until the drawing is done and returns its pixels. The callback writes into a local
  // variable, which holds because the function doesn't go on before the value has come.
  auto pixelsOf = [&](Future<Ref<Bitmap>> drawing) {
    Ref<Pixels> pixels;
    drawing.then(app(), [&](const Ref<Bitmap>& picture) { pixels = picture->pixels(); });
    until([&] { return bool(pixels); });
    return pixels;
  };
  // The airport does without it.
  standIn.fail(404, "item/wall");
  TransitSceneUtil::transitAirportScene();
  choosePartyAtAirport();
  picture("no_picture");
  standIn.behave();

  standIn.slow(5, "item/wall/choco");
  // This drawing starts with the chocolate wall, whose picture is slow, and the wall is changed
  // before it can finish.
  auto outdated = ValentinePartyRoomImage::getImage();
  $v2018().data()->equipments.wallId = player.itemId("ハートのかべ");
  Ref<Pixels> fresh = pixelsOf(ValentinePartyRoomImage::getImage());
  // The late drawing is awaited before the next request, to prove that it doesn't replace the
  // newer picture when it finally ends.
  EXPECT_TRUE(pixelsOf(outdated) != fresh);
  EXPECT_TRUE(pixelsOf(ValentinePartyRoomImage::getImage()) == fresh);

  V2018Cache::get(other.id());
  until([&] { return bool(V2018Cache::getSoon(other.id())); });
  // Keeps the user data alive while no viewer is set. Changing the viewer must empty both the
  // cache of other players' rooms and the stored picture.
  Ref<UserData> self = UserData::viewer();
  UserData::setViewer(nullptr);
  UserData::setViewer(self);
  EXPECT_FALSE(V2018Cache::getSoon(other.id()));
  $v2018().init();
  until([] { return bool($v2018().data()); });
  EXPECT_TRUE(pixelsOf(ValentinePartyRoomImage::getImage()) != fresh);
}

// Starts without the event's date, so the feature is reached through the list of past events and
// has no party room.
TEST_F(ValentineJourney, AfterwardsTheGuestsAreRemembered) {
  startAs("veteran");
  tap("btnEtc");
  reach<EtcScene>();
  pass(0.4s);
  // The row may exist below the visible part of the list, so its height counts too. The loop drags
  // at most ten times.
  auto isInReach = [&](const char* row) { return shows(row) && placeOf(row).y() < 620; };
  for (int i = 0; i < 10 && !isInReach("終了したイベント"); ++i) {
    driver.drag({400, 340}, {400, 150}, 0.8);
    settle();
  }
  tap("終了したイベント");
  tap("バレンタイン2018");
  reach<PastValentineTopScene>();
  see("2018/2/1 0:00 〜 3/14 23:59");
  see("3 / 14");
  EXPECT_FALSE(shows("btnRoom"));
  picture("archive");

  tap("btnZukan");
  tap("guest_oni");
  tap("btnMemory");
  see("まだこのゲストに会ったことがありません。");
  tap("OK");
  tap("guest_ke");
  see("guestChara");
  picture("book");
  tap("btnMemory");
  EXPECT_FALSE(see<TmButton>("btn2")->isEnabled());
  picture("memories");
  tap("btn1");
  see("たのしかったっけ！");
  EXPECT_FALSE(shows("hintButton"));
  picture("speech");
  tap("btnOk");

  standIn.fail(404, "vt2018/ke.tlk");
  tap("btn4");
  see("スクリプトの読み込みに失敗しました");
  // The flag must be cleared when the script can't be loaded, as no replay is left that could do
  // it.
  EXPECT_FALSE(ValentineScripts::runFromMemoryScene);
  standIn.behave();
  tap("btn4");
  tapUntil("おじゃまするっけ");
  tapUntil("毛ぽむるの思い出");

  // A party that never loads ends its replay.
  for (const char* host : {"/cdn", "/bucket"}) standIn.slow(600, host);
  tap("btn5");
  // Giving up takes longer than an ordinary wait, hence the limit of 90 seconds.
  see("通信に失敗しました", 90s);
  standIn.behave();
  tap("OK");
  reach<MemoryScene>();
  EXPECT_FALSE(ValentineScripts::runFromMemoryScene);
  tap("btn5");
  see("おまねき、ありがとう");
  tap("btnReturn");
  reach<MemoryScene>();
  EXPECT_FALSE(ReplayGuard::isRunning());
  tap("btnClose");
  see("ゲスト図鑑");
}

}  // namespace
