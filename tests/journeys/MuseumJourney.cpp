/*
 * Plays through the museum by tapping and reading the live screens, then compares what they show
 * with the player's stored data. Most journeys prepare that data, walk in through enterAs and pick
 * materials with cellsOf, while standIn makes chosen requests fail, hang or answer normally again
 * and counts what was sent. Order matters: a failure has to be set before the tap that sends the
 * request, and player.change alters the stored player without the running client noticing. The
 * last test needs no screens and checks the random draw for the hall directly.
 */
#include "model/Master.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/museum/MuseumBonusListScene.h"
#include "scenes/museum/MuseumHall.h"
#include "scenes/museum/MuseumScene.h"
#include "scenes/museum/MuseumScriptScene.h"
#include "scenes/museum/ShowMuseumResultTask.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "task/ShowCertTask.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toMuseum("museum", [] { TransitSceneUtil::transitMuseumScene(); });

struct MuseumJourney : Journey {
  void enterAs(const QString& with) {
    // The text in with follows the level inside one object, so it has to be 'key': value pairs
    // without braces of their own.
    startAs("veteran", {.with = "{'level': 60, " + with + "}"});
    tap("btnShop");
    tap("btnPartyPlace");
  }

  /// The cells of a material on the first page that has any.
  std::vector<Ref<ItemIconButton>> cellsOf(const QString& material) {
    // The search begins at the page on display and turns at most maxPage() times. The cells of a
    // single page come back, so a material that runs over several pages needs a cursorRight and
    // another call.
    auto museum = reach<MuseumScene>();
    see("cell0");
    for (int page = 0; page < museum->maxPage(); ++page) {
      std::vector<Ref<ItemIconButton>> cells = museum->buttons();
      std::erase_if(cells, [&](const auto& cell) {
        return !cell->visible() || cell->itemInfo()->name != material;
      });
      if (!cells.empty()) return cells;
      tap("cursorRight");
    }
    fail("No cell shows " + material);
  }
  Ref<ItemIconButton> cellOf(const QString& material) { return cellsOf(material).front(); }
  // Not a running total over a whole test: AStoryStaysDueUntilItWasSeenAndReported reads one
  // receiveBonus call and later none.
  int calls(const QString& name) { return standIn.seen("tamvelo/museum " + name); }
};

TEST_F(MuseumJourney, APieceIsGivenAndItsStoryTold) {
  enterAs(
      "'items': 'ガラスのかけら×2 月のこな×1', 'mile': 0, "
      "'donations': 'ガラスのかけら×4'");
  see("fukidashi");
  picture("top");
  tap("btnToDonate");
  // This material raises a question before it is given. Cancelling must leave it in stock, which
  // the count of 1 further down confirms.
  tap(cellOf("月のこな"));
  tap("btnDonate");
  see("btnDiscard");
  picture("rare question");
  tap("btnCancel");
  tap(cellOf("ガラスのかけら"));
  // The bonus comes at 5 pieces and 4 are already given, so 1 is still to go and the next donation
  // earns it.
  see("あと1個");
  EXPECT_EQ(textOf("tfPlaceBonus"), "DECOガラスのかけら");
  EXPECT_FALSE(canTap("btnReturn") || shows("btnHowToGet"));
  picture("panel");
  tap("btnPlaceBonus");
  see("デコそざい");
  picture("next bonus");
  tap(nth(1, "closeBtn"));

  // A refused donation must cost nothing: both pieces are still held, and the same panel can send
  // the donation again once standIn behaves.
  standIn.fail(500, "museum donate");
  tap("btnDonate");
  tap("OK");
  EXPECT_EQ(player.count("ガラスのかけら"), 2);
  standIn.behave();

  tap("btnDonate");
  see("寄贈のお礼");
  picture("thanks");
  tapUntil("ガラスのかけら 5個 寄贈ボーナス");
  picture("bonus");
  tapUntil("どっちも海で");
  picture("story");
  EXPECT_EQ(player.field("museumViewedScripts").toArray().size(), 3);
  tapUntil("これで展示品も充実しますよ");
  picture("the curator thanks");
  EXPECT_EQ(player.count("ガラスのかけら"), 1);
  EXPECT_EQ(player.count("月のこな"), 1);
  EXPECT_EQ(textOf(cellOf("ガラスのかけら")).trimmed(), "-");

  tap("btnReturn");
  EXPECT_EQ(textOf("ctfMile"), QString::number(player.number("mile")));
  tap("btnOmoide");
  see("2025/6/11 12:0");
  picture("memories");
  EXPECT_LT(placeOf("海がくれたもの").y(), placeOf("いとのはじまり").y());
  for (QString story : {"いとのはじまり", "海がくれたもの"}) {
    tap(story);
    reach<MuseumScriptScene>();
    tapUntil("そざい博物館での思い出");
  }
  // Both stories were just reread, yet one report is expected, for the story told after the
  // donation. Reading from the memories sends none.
  EXPECT_EQ(calls("viewMuseumScript"), 1);
}

TEST_F(MuseumJourney, ABatchIsTickedAcrossPagesAndGiven) {
  enterAs("'maxMaterialNum': 100, 'items': 'はぐるま×22 月のこな×1'");
  tap("btnToDonate");
  tap("btnMatometeDonate");
  tap("btnSuteruAll");
  see("アイテムが選択されていません");
  tap("OK");
  // Leaving the batch mode must drop its ticks, so the same cell has to be unticked when the mode
  // is entered again.
  tap(cellOf("月のこな"));
  tap("btnCancel");
  seeNo("infoPanel");
  tap("btnMatometeDonate");
  EXPECT_FALSE(cellOf("月のこな")->icon()->checked());
  tap(cellOf("月のこな"));
  // Counts attempts, starting at 1 for the 月のこな ticked above. 19 はぐるま bring it to 20, the limit;
  // the next tap makes it 21 and must be refused with the message. Further cells on that page are
  // skipped, and the outer loop ends.
  for (int ticked = 1; ticked <= 20; tap("cursorRight")) {
    for (const auto& cell : cellsOf("はぐるま")) {
      if (++ticked <= 21) tap(cell);
      if (ticked != 21) continue;
      see("1度に寄贈できるのは、20個までです。");
      tap("OK");
      EXPECT_EQ(textOf(cell), "19  /  5");
    }
  }
  EXPECT_EQ(textOf("tfSelectedNum"), "20個のアイテムを選択中");
  EXPECT_FALSE(shows("btnDonate") || shows("btnAddWishlist"));
  picture("ticked");

  tap("btnSuteruAll");
  // The first btnDiscard sends nothing, because a second question follows for this batch. The
  // batch of いと in the last journey is sent after one.
  tap("btnDiscard");
  EXPECT_EQ(calls("donate"), 0);
  tap("btnDiscard");
  tapUntil("はぐるま 15個 寄贈ボーナス");
  see("新しいアイテムが製造できるようになりました");
  picture("recipe");
  tap(nth(1, "closeBtn"));
  see("選択したアイテムを寄贈しました");
  see("貴重なそざいを");
  // 22 held minus the 19 that could be ticked beside the 月のこな.
  EXPECT_EQ(player.count("はぐるま"), 3);
  EXPECT_EQ(player.count("月のこな"), 0);
  EXPECT_FALSE(Director::disableGlobalTab());

  standIn.fail(500, "atelier expandMaxMaterialNum");
  player.change("{'kmoney': 999}");
  // player.change does not reach the client's own copy, so the balance is set on both sides before
  // the purchase is offered.
  UserData::viewer()->kmoney = 999;
  tap("btnWakuAdd");
  tap("はい");
  tap("OK");
  reach<ErrorScene>();
}

TEST_F(MuseumJourney, TheExhibitsAndWhatExplainsThem) {
  enterAs("'maxMaterialNum': 30");
  tap("btnWatch");
  // An exhibit not yet donated still answers to its name here, but carries a different kind of
  // item info from a donated one.
  EXPECT_TRUE(cellOf("さとう")->itemInfo().as<ItemInfoHatenaMaterial>());
  EXPECT_FALSE(cellOf("いと")->itemInfo().as<ItemInfoHatenaMaterial>());
  picture("exhibits");
  tap(cellOf("さとう"));
  tap("itemIcon");
  see("寄贈していないそざいです");
  tap("OK");
  tap("btnHowToGet");
  see("さとうの入手方法");
  settle();
  // The window is closed by a tap near the screen's corner, once it has settled.
  tapAt({20, 20});
  tap(cellOf("ただの木くず"));
  tap("btnBonusList");
  see("ただの木くずを寄贈しても、ボーナスはもらえません。");
  tap("OK");
  tap(cellOf("いと"));
  see("あと13個");
  picture("an item comes next");
  tap("btnBonusList");
  reach<MuseumBonusListScene>();
  see(beside("5個 DECOいと", "received"));
  picture("bonus list");
  tap("20個 テディベア");
  see("20個の寄贈ボーナス");
  tap(nth(1, "closeBtn"));
  tap("5個 DECOいと");
  see("5個の寄贈ボーナス");
  tap(nth(1, "closeBtn"));
  tap("closeBtn");
  reach<MuseumScene>();
  settle();
  EXPECT_FALSE(canTap("btn2"));
  tapAt({100, 630});
  tap("期間限定");
  see("text_no_item");
  tap("btnReturn");

  tap("btnCert");
  see("寄贈した通常そざい: 5種類");
  tap("closeBtn");
  reach<MuseumScene>();
  tap("btnCase");
  picture("cases");
  tap("btnClose");
  tap("btnHelp");
  picture("help or comic");
  tap("btnComic");
  for (int page = 1; page <= 3; ++page) {
    if (page > 1) tap("btnRight");
    see(QString("%1 / 3").arg(page));
    picture(QString("comic %1").arg(page));
  }
  // The comic lies over the help window, so two btnClose are present and the comic's has to go
  // first.
  tap(nth(1, "btnClose"));
  tap("btnClose");

  tap("btnToDonate");
  // Read before the purchase, so that the price of 10 can be checked as a difference. The limit
  // set at the start grows from 30 to 35.
  qint64 kmoney = player.number("kmoney");
  tap("btnWakuAdd");
  see("初回のみ10Kマネーで");
  tap("はい");
  see("所持枠が35個になりました");
  EXPECT_TRUE(textOf("tfHeld").endsWith(" / 35"));
  EXPECT_EQ(player.number("kmoney"), kmoney - 10);
}

TEST_F(MuseumJourney, AStoryStaysDueUntilItWasSeenAndReported) {
  // Empty lists make the opening story due. The journey does not use enterAs, since that would
  // already walk in before the failure below is set.
  startAs("veteran", {.with = "{'level': 60, 'museumViewedScripts': [], 'museumDonations': []}"});
  auto comeAgain = [&] {
    tap("closeBtn");
    tap("btnPartyPlace");
  };
  standIn.fail(404, "opening.tlk");
  tap("btnShop");
  tap("btnPartyPlace");
  tap("OK");
  see("btnWatch");
  EXPECT_EQ(calls("receiveBonus"), 1);

  standIn.behave();
  // A request that gets no answer has to end in a message too, and must not keep the player out of
  // the museum.
  standIn.hang("opening.tlk");
  comeAgain();
  see("読み込みに失敗しました。");
  tap("OK");
  see("btnWatch");

  standIn.behave();
  standIn.fail(500, "museum viewMuseumScript");
  comeAgain();
  tapUntil("pagedWindow");
  for (int page = 1; page <= 4; ++page) {
    if (page > 1) tap("btnRight");
    picture(QString("help %1").arg(page));
    EXPECT_EQ(shows("btnClose"), page == 4);
  }
  // btnClose appears on reaching page 4 and has to remain usable after paging back.
  tap("btnLeft");
  tap("btnClose");
  tapUntil("会話の終了に失敗しました");
  // The report is sent at least three times before the failure is shown to the player.
  EXPECT_GE(calls("viewMuseumScript"), 3);
  tap("OK");
  see("btnWatch");
  EXPECT_EQ(calls("receiveBonus"), 0) << "once for each catalogue";
  // An unreported story must not count as viewed on the client either, or it would not be told on
  // the next visit.
  EXPECT_TRUE(UserData::viewer()->museumViewedScripts.empty());
}

TEST_F(MuseumJourney, BonusesThatWereOwedComeFirstAndAFullHallHasAFront) {
  startAs("veteran", {.with = "{'level': 60}"});
  // Changed after the start, so the bonuses still owed for the 15 pieces come to light on entering
  // the museum.
  player.change(
      "{'museumDonations': [{'itemInfoId': '@もめんのぬの', 'num': 15, 'receivedBonus': [1], "
      "'decoPlaceNum': 1}]}");
  TransitSceneUtil::transitMuseumScene();
  see("もめんのぬの 15個 寄贈ボーナス");
  EXPECT_FALSE(shows("寄贈のお礼") || shows("btnWatch"));
  picture("a case");
  tapUntil("btnWatch");

  // The record is built by hand, so no donation is needed to open the scene. Three listed ids and
  // the 16 added by the loop make 19 materials.
  MuseumViewedScript seen{.id = 5, .itemIds = {15021, 15000, 15024}, .viewed = {}};
  for (int id = 15001; id <= 15016; ++id) seen.itemIds.push_back(id);
  MuseumHelper::transitScriptSceneByViewedScript(seen);
  see("ならんでる");
  picture("full hall");
}

TEST_F(MuseumJourney, MilesAndAStampAreBonusesAndCertificatesComeLast) {
  enterAs("'items': 'ガラスのかけら×1', 'mile': 0");
  tap("btnToDonate");
  tap(cellOf("ガラスのかけら"));
  auto glass = cellOf("ガラスのかけら")->itemInfo().as<ItemInfoMaterial>();
  auto result = make<MuseumResult>();
  result->changeValues = make<ChangeValues>();
  // The thanks must leave out miles that are shown as a bonus of their own: 100 in total minus the
  // 30 below gives the 70 expected later.
  result->changeValues->mile.add = 100;
  auto& outcome = result->materials[glass->id] = make<MuseumMaterialResult>();
  for (auto [id, num] :
       {std::pair(ItemInfoInternal::ID_MILE, 30), {ItemInfoInternal::ID_STAMP, 6}}) {
    // The outcome carries bare bonus ids, so the matching steps have to be added to the material's
    // info itself. Using num as the id keeps the two apart, and they are shown in the order added,
    // 30 before 6.
    auto step = glass->bonus.emplace_back(make<MuseumBonus>());
    step->id = step->num = num;
    step->bonus = Item::create(id, num);
    outcome->bonusIds.push_back(step->id);
  }
  Ref<CertInfo> cert = Master::getCertInfoById(17);
  ClientStatus::instance().achivedCertIds = {cert->id};
  bool isOver = false;
  make<ShowMuseumResultTask>(result, reach<MuseumScene>())->start().then(glass.get(), [&] {
    isOver = true;
  });
  see("寄贈のお礼");
  see("70");
  tapUntil("ガラスのかけら 30個 寄贈ボーナス");
  picture("miles");
  tapUntil("ガラスのかけら 6個 寄贈ボーナス");
  picture("stamp");
  tap("OK");
  until([&] { return ShowCertTask::currentCertInfo == cert; });
  picture("certificate");
  // The condition taps on each check until the task ends. Waiting here also keeps isOver alive for
  // the callback that refers to it.
  until([&] {
    tapAt({20, 630});
    return isOver;
  });
  tap("btnReturn");
  tap("btnWatch");
  tap("貴重品");
  picture("valuables");
}

TEST_F(MuseumJourney, WhatWasGivenOnAnotherDeviceIsNoLongerOffered) {
  enterAs("'items': 'いと×5 はぐるま×0'");
  tap("btnToDonate");
  tap("btnMatometeDonate");
  // Four of five pieces are ticked, then the stored stock falls to 3. The refused donation must
  // bring the client up to date, trimming both cells and ticks to 3, which the second attempt
  // gives away.
  for (int i = 0; i < 4; ++i) tap(cellsOf("いと").at(i));
  player.change("{'items': 'いと×3'}");
  tap("btnSuteruAll");
  tap("btnDiscard");
  see("アイテムがたりません。");
  tap("OK");
  EXPECT_EQ(cellsOf("いと").size(), 3u);
  EXPECT_EQ(textOf("tfSelectedNum"), "3個のアイテムを選択中");
  tap("btnSuteruAll");
  tap("btnDiscard");
  see("寄贈のお礼");
  EXPECT_EQ(player.count("いと"), 0);
}

TEST(MuseumHallTest, FewRareMaterialsAreDrawnAndOnlyForTheBackRow) {
  std::vector<int> rare{101, 102, 103, 104, 105, 106}, others(34);
  std::iota(others.begin(), others.end(), 1);
  auto isRare = [](int id) { return id > 100; };
  std::set<long> rareCounts;
  // The draw is random, so one round would prove little; 200 rounds make a breach of the limits
  // likely to show.
  for (int round = 0; round < 200; ++round) {
    std::vector<int> shown = MuseumHall::draw(rare, others, MuseumHall::slotsFor(53));
    // Comparing the set's size catches repeats. ASSERT stops the test here, as the next line steps
    // ten places into the result.
    ASSERT_EQ(std::set(shown.begin(), shown.end()).size(), 18u);
    EXPECT_TRUE(std::none_of(shown.begin() + 10, shown.end(), isRare));
    rareCounts.insert(std::ranges::count_if(shown, isRare));
  }
  // The set is sorted, so its last element is the largest count: three rare ones must occur and
  // four must not.
  EXPECT_EQ(*rareCounts.rbegin(), 3);
  // With no others to draw from, the limit of three gives way and five rare ones are shown.
  EXPECT_EQ(MuseumHall::draw(rare, {}, MuseumHall::slotsFor(8)).size(), 5u);
  // Too few materials leave the result short; none is repeated to fill it.
  EXPECT_EQ(MuseumHall::draw({101}, {1}, MuseumHall::slotsFor(20)).size(), 2u);
  EXPECT_TRUE(MuseumHall::draw(rare, others, MuseumHall::slotsFor(0)).empty());
}

}  // namespace
