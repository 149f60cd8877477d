#include "helper/party/ReplayGuard.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/valentine/PastValentineTopScene.h"
#include "scenes/valentine/ValentineTopScene.h"
#include "scenes/valentine/editor/LayoutValentinePartyRoomScene.h"
#include "scenes/valentine/guests/MemoryScene.h"
#include "scenes/valentine/guests/SelectValentineGuestScene.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "script/scripts/ValentineScripts.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toValentineRoom("valentine room", [] {
  $v2018().init(false).then(&$v2018(), [] { TransitSceneUtil::transitValentinePartyRoomTop(); });
});

struct ValentineJourney : Journey {
  static constexpr auto InEvent = "2025-02-14 12:00";

  /// In the list that is open. Without a name, the first.
  void choose(const QString& name = {}, Line line = Line::current()) {
    auto list = reach<SelectItemBaseScene>();
    settle();
    for (const auto& cell : list->buttons()) {
      if (cell->itemInfo() && (name.isEmpty() || cell->itemInfo()->name == name))
        return tap(cell, line);
    }
    fail(name + " isn't listed", line);
  }
  void place(const QString& name, QPointF at) {
    tap("btnAdd");
    choose(name);
    tap("btnChange");
    see("この位置に決定");
    settle();
    tapAt(at);
    tap("この位置に決定");
  }
  void equip(const char* tab, const QString& name) {
    tap("btnKagu");
    tap(tab);
    choose(name);
    tap("btnChange");
  }
  int points() { return textOf("tfValentine").toInt(); }
  void choosePartyAtAirport() {
    reach<AirPortScene>();
    tap("バレンタインパーティー");
  }
};

TEST(ValentineRules, ChancesAreCutToFourLetters) {
  for (auto [weight, total, text] :
       {std::tuple(1, 8, "12.5%"), {1, 15, "6.66%"}, {5, 5, "100%"}, {0, 5, "0%"}, {0, 0, "0%"}}) {
    EXPECT_EQ(SelectValentineGuestScene::chanceText(weight, total), text);
  }
}

TEST(ValentineRules, TheHintComesWhileHalfOfWhatWasMadeIsUnplaced) {
  for (auto [made, placed, shows] :
       {std::tuple(1, 9, true), {3, 1, true}, {3, 2, false}, {4, 2, true}, {7, 0, false}}) {
    EXPECT_EQ(ValentineUtil::needsHelpAfterMaking(made, placed), shows) << made << " " << placed;
  }
}

TEST(ValentineRules, TheSharedTextNamesTheFourStrongestParameters) {
  auto status = make<V2018RoomStatus>();
  status->effectedParamValues = {{"バレンタイン", 120}, {"シンプル", 20}, {"クール", 40},
                                 {"和風", 1},           {"アニマル", 9},  {"インテリ", 8}};
  EXPECT_EQ(
      ValentinePartyRoomTopScene::shareMessage("%1", *status),
      "%1のパーティールームは、バレンタインらしさ120点、クール40点、シンプル20点、アニマル9点、インテリ8点です。");
}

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
  EXPECT_EQ(points(), 28);
  EXPECT_EQ(player.count("チョコレートのかべ"), 1);

  tap("btnEditRoom");
  tap("btnAdd");
  choose("きのこのランプ");
  see("以上で配置可能");
  EXPECT_FALSE(see<TmButton>("btnChange")->isEnabled());
  picture("locked");
  tap("closeBtn");
  place("ハートのチョコ箱", {120, 390});
  EXPECT_EQ(points(), 39);
  place("ラブレター", {420, 480});
  place("バラのはなたば", {640, 440});
  EXPECT_EQ(points(), 82) << "with the combination's 15, and 5% for five kinds";

  // A piece whose picture doesn't come neither counts nor is saved.
  standIn.fail(404, "item/wall/hearts");
  equip("tabWall", "ハートのかべ");
  reach<LayoutValentinePartyRoomScene>();
  settle();
  EXPECT_EQ(points(), 82);
  standIn.behave();
  equip("tabWall", "ハートのかべ");
  equip("tabTable", "チョコケーキのテーブル");
  tap("btnObject");  // it stands in the table's place all the same
  see("btnDetial");
  picture("editor");
  int edited = points();
  EXPECT_GT(edited, 110);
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
  EXPECT_EQ(player.number("own.valentine.equipments.tableId"), 5256);
  tap("btnDetail");
  EXPECT_EQ(textOf("tfScore").toInt(), edited);
  picture("score");
  tap("種類数『バレンタイン』5種配置");
  see("×1.05");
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
  skip(2h);
  restart();
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) {
    tap(slot);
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
  see("39 / 40");
  glimpse("meter");
  see("バレンタインレベルアップ！");
  pass(0.9s);
  glimpse("fanfare");
  see("ハートルビーSが販売される");
  see("マカロン(青)をゲットした！");
  picture("cards");
  tap("おみやげ一覧");
  see("LV4で入手できるおみやげ");
  tap("closeBtn");
  tap("btnOk");
  seeNo("ショップ販売");
  EXPECT_EQ(player.number("own.valentine.level"), 4);
}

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
  EXPECT_EQ(wallForVisitor(), player.itemId("森のかべ"));

  tap("btnRoom");
  tap("btnCamera");
  settle();
  EXPECT_FALSE(shows("btnEditRoom"));
  tap("closeBtn");
  tap("btnEditRoom");
  tap("btnKagu");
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
  UserData::viewer()->getOrCreateItem(3269)->num = UserData::viewer()->getOrCreateItem(4307)->num =
      0;
  TransitSceneUtil::transitValentinePartyRoomTop();
  see("読み込みに失敗しました。", 60s);
  tap("OK");
  reach<MyRoomScene>();
}

TEST_F(ValentineJourney, AfterwardsTheGuestsAreRemembered) {
  startAs("veteran");
  tap("btnEtc");
  reach<EtcScene>();
  pass(0.4s);
  auto isInReach = [&](const char* row) { return shows(row) && placeOf(row).y() < 620; };
  for (int i = 0; i < 10 && !isInReach("終了したイベント"); ++i) {
    driver.drag({400, 340}, {400, 150}, 0.8);
    settle();
  }
  tap("終了したイベント");
  tap("バレンタイン2018");
  reach<PastValentineTopScene>();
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
  EXPECT_FALSE(ValentineScripts::runFromMemoryScene);
  standIn.behave();
  tap("btn4");
  tapUntil("こんばんはっけ");
  tapUntil("毛ぽむるの思い出");

  tap("btn5");
  see("おまねき、ありがとう");
  tap("btnReturn");
  reach<MemoryScene>();
  EXPECT_FALSE(ReplayGuard::isRunning());
  tap("btnClose");
  see("ゲスト図鑑");
}

}  // namespace
