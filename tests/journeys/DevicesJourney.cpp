/*
 * Changes the player's record from outside while this game has a scene open, then checks that the
 * game catches up without undoing the change or celebrating it again. The news arrives in one of
 * three ways: by a restart, by returning from the background, or by an action here that meets the
 * newer state. The tests choose between them by where they place the call, so the order of change,
 * pause and tap is the very thing being tested.
 */
#include <QJsonArray>

#include "helper/reward/AchiveCertSignal.h"
#include "model/Master.h"
#include "platform/display/Pixels.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "scenes/select/SelectMaterialScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/work/PrepareWorkScene.h"
#include "scenes/work/WorkingScene.h"
#include "support/Habits.h"

namespace {

/// He also plays on another device, where he makes the calls.
struct DevicesJourney : Habits {
  // The call falls while the game is inactive, so it is the return that has to bring the news. The
  // 20 seconds make it a real absence. Changes made with player.change need the same steps written
  // out, or a call like getSelf afterwards.
  void lookAway(const char* call, const char* given = "[]") {
    driver.setActive(false);
    player.call(call, given);
    skip(20s);
    driver.setActive(true);
  }
};

TEST_F(DevicesJourney, WhatHasEndedThereIsOverHere) {
  startAs("veteran", {.with = "{'mile': 500, 'fatigue': 0, 'kmoney': 100}"});
  player.call("tamvelo/work startWork2", "[2]");
  restart();
  reach<WorkingScene>();
  player.call("tamvelo/work cancelWork");
  // The game stays active here and is told nothing; it has to find out by itself, as time passes,
  // that the job is over.
  skip(40min);
  reach<MyRoomScene>();

  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  restart();
  reach<TravelScene>();
  player.call("tamvelo/travel cancelTravel");
  skip(2min);
  reach<MyRoomScene>();

  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  // Three hours are enough for the outing to end, so the restart opens the choice of souvenirs and
  // not the outing itself.
  skip(3h);
  restart();
  reach<ChoiceGiftScene>();
  lookAway("tamvelo/travel expandGiftBagSize", "[10]");
  see("btnOwn2");
  driver.setActive(false);
  player.change("{'travel': {'travelInfoId': 0}}");
  skip(20s);
  driver.setActive(true);
  reach<MyRoomScene>();

  player.change("{'makeItem': {'recipeId': 16001, 'endDate': '+10m'}}");
  restart();
  push(make<AtelierScene>());
  see("btnCompleteSoon");
  player.call("tamvelo/atelier cancelMakeItem");
  // One minute past the end set above. The making was cancelled meanwhile, so the atelier must
  // offer recipes again instead of a finished item.
  skip(11min);
  see("btnOsusume");
}

TEST_F(DevicesJourney, WhatWasBegunAnewThereShowsHere) {
  startAs("veteran", {.with = "{'mile': 500, 'fatigue': 0, 'items': 'どんぐり×10'}"});
  player.change("{'makeItem': {'recipeId': 16001, 'endDate': '+60m'}}");
  restart();
  push(make<AtelierScene>());
  see("マカロン(赤)");
  // Not seen here, because the new making starts before the game looks at the record again. From
  // this side one product turns directly into another.
  player.call("tamvelo/atelier cancelMakeItem");
  lookAway("tamvelo/atelier startMakeItem", "[16006]");
  see("どんぐりの山");
  tap("btnRecipeList");
  lookAway("tamvelo/atelier cancelMakeItem");
  tap("btnMaking");
  seeNo("btnMaking");
  tap("closeBtn");

  lookAway("tamvelo/work startWork2", "[13]");
  // Kept so that the next job can be told from this one. Both are scenes of the same type for the
  // same job number, so reach alone would be content with the old scene.
  Ref<WorkingScene> job = reach<WorkingScene>();
  player.call("tamvelo/work cancelWork");
  lookAway("tamvelo/work startWork2", "[13]");
  until([&] { return Director::runningScene() != job; });
  reach<WorkingScene>();
  player.call("tamvelo/work cancelWork");
  lookAway("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  Ref<TravelScene> outing = reach<TravelScene>();
  player.call("tamvelo/travel cancelTravel");
  lookAway("tamvelo/travel startMileTravel", "[2, 'yui', 'sora']");
  until([&] { return Director::runningScene() != outing; });
  reach<TravelScene>();
}

TEST_F(DevicesJourney, TheAtelierGoesOnWithWhatIsMadeThere) {
  startAs("veteran", {.with = "{'items': 'どんぐり×20 まつのえだ×20'}"});
  // The recipe is handed over so that the scene opens on it, ready to make. The call below then
  // takes the atelier first, and the tap here has to be answered with a message.
  push(make<AtelierScene>(), ValueMap{{"recipe", Master::getItemInfoById(16006)}});
  player.call("tamvelo/atelier startMakeItem", "[16006]");
  tap("btnMake");
  see("既にアイテムを製造中です。");
  tap("OK");
  tap("btnCompleteSoon");
  // The question whether to finish early is open at this moment. It has to close by itself, since
  // there is nothing left to finish.
  lookAway("tamvelo/atelier cancelMakeItem");
  seeNo("はい");
  see("btnOsusume");

  player.change("{'makeItem': {'recipeId': 16006, 'endDate': '+1m'}}");
  // Makes the game fetch the record with its one-minute making. These 20 seconds and the minute
  // below pass the end, and the game then has to collect the item, which clears the recipe id.
  lookAway("tamvelo/userData getSelf");
  skip(1min);
  until([this] { return player.number("makeItem.recipeId") == ItemInfoRecipe::ID_NO_RECIPE; });
  lookAway("tamvelo/atelier startMakeItem", "[16006]");
  tapUntil("btnCompleteSoon");
}

TEST_F(DevicesJourney, WhoTakesUpThisDeviceAgainFindsHisRoomAsItIs) {
  startAs("veteran");
  rest();
  player.change("{'equipments': {'wallId': '@海の見えるかべ'}}");
  skip(1min);
  Ref<MyRoomScene> before = home();
  tapAt(Floor);
  // While scenes change there may be no room at all, so both are asked for: a room, and a
  // different one from before.
  until([&] { return home() && home() != before; });
  EXPECT_EQ(UserData::viewer()->equipments.wallId, player.itemId("海の見えるかべ"));

  // Nor does decorating undress the creature of what it got there meanwhile.
  choose("btnDeco");
  see("btnComplete");
  settle();
  player.change("{'equipments': {'clothesId': '@むぎわらぼうし'}}");
  lookAway("tamvelo/userData getSelf");
  tap("btnComplete");
  reach<MyRoomScene>();
  // Completing the decoration must send what was changed in the editor and leave alone the clothes
  // put on elsewhere since it was opened.
  EXPECT_EQ(player.number("equipments.clothesId"), player.itemId("むぎわらぼうし"));
}

TEST_F(DevicesJourney, ASlotThatWasFilledThereIsNotWrittenOverUnseen) {
  startAs("veteran");
  auto slots = [this] { return player.call("tamvelo/deco getLayouts", "[-1]")["layouts"]; };
  // The first slot lends its equipment and layout to the rooms that fill() uploads, so that these
  // are valid without being built by hand.
  const QJsonValue known = slots()[0];
  auto fill = [&](const char* name) {
    // The third value is the slot, counted from zero: 2 is the one called データ3 on the screen and
    // slots()[2] in the checks.
    QJsonArray room{false, -1, 2, name, known["equipments"], known["decoLayout"]};
    room << "data:image/jpg;base64," +
                QString::fromLatin1(make<Pixels>(8, 8, ~0u)->toJpeg().toBase64());
    player.call("tamvelo/deco uploadLayout", QJsonDocument(room).toJson());
  };
  choose("btnDeco");
  tap("btnSaveAndLoad");
  tap("btnSave");
  tap("slot2");
  tap("btnSave");
  see("データ3に保存しますか？");
  tap("stfName");
  type("もり\n");
  // Falls between opening the dialog and going on, when the player still believes in the old
  // contents. He is told first and then asked again, and until he agrees the other room stays
  // stored.
  fill("うみ");
  tap("btnNext");
  see("データ3の内容が変わっています。");
  tap("OK");
  see("データ3に上書き保存しますか？");
  EXPECT_EQ(slots()[2]["name"], "うみ");

  tap("closeBtn");
  see("うみ");
  driver.setActive(false);
  skip(1min);
  fill("そら");
  driver.setActive(true);
  see("そら");
  tap("closeBtn");
  tap("btnLoad");
  tap("slot2");
  tap("btnDelete");
  skip(1s);
  // The same for deleting: the question is already open when the contents change, so the first はい
  // must not delete. After he has seen the new room, the second one does.
  fill("やま");
  tap("はい");
  see("データ3の内容が変わっています。");
  tap("OK");
  see("やま");
  tap("btnDelete");
  tap("はい");
  until([&] { return slots()[2].isNull(); });
}

TEST_F(DevicesJourney, HeFindsTheCreatureWhereItIs) {
  startAs("veteran", {.with = "{'fatigue': 0, 'hungry': 10}"});
  lookAway("tamvelo/work startWork2", "[13]");
  reach<WorkingScene>();
  lookAway("tamvelo/work cancelWork");
  reach<MyRoomScene>();
  openMenu();
  // Starts from the 10 given above; the meal eaten elsewhere adds 30, and the open menu must show
  // 40 without being reopened.
  EXPECT_EQ(textOf("tfMeterFood"), "10 / 100");
  lookAway("tamvelo/userData eat", "[0]");
  until([this] { return textOf("tfMeterFood") == "40 / 100"; });
  lookAway("tamvelo/work startWork2", "[13]");
  reach<WorkingScene>();
  tapUntil("ButtonGoRoom");
  player.change("{'hungry': 10}");
  lookAway("tamvelo/userData getSelf");
  until([this] { return textOf("tfMeterFood") == "10 / 100"; });
  tap("ButtonGoRoom");
  // The job is still going on, so going home leads to the room without the creature. Once the job
  // is cancelled, the ordinary room has to take its place.
  reach<NoCharaRoomScene>();
  lookAway("tamvelo/work cancelWork");
  reach<MyRoomScene>();
  choose("btnFood");
  lookAway("tamvelo/userData eat", "[0]");
  until([this] { return textOf("tfMeterFood") == "52 / 100"; });
  tap("cell0");
  // A meal is already picked when the creature leaves for work. Confirming it must lead to the
  // job.
  lookAway("tamvelo/work startWork2", "[13]");
  tap("btnChange");
  reach<WorkingScene>(5s);
  lookAway("tamvelo/work cancelWork");
  reach<MyRoomScene>();

  // Made without looking away, so the room still shows the creature as being at home. The attempt
  // to feed it is what brings the truth to light.
  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  useFirst("btnFood");
  see("いま出かけています", 60s);
  tap("OK");
  reach<TravelScene>();
}

TEST_F(DevicesJourney, SoHeDoesAfterAnEditorOrAList) {
  startAs("veteran", {.with = "{'fatigue': 0, 'hungry': 10}"});
  choose("btnDeco");
  see("btnComplete");
  settle();
  lookAway("tamvelo/work startWork2", "[2]");
  // Gives the game time to react, and the editor must still be there afterwards: the change of
  // scene waits until the player has finished. The item list further down is treated in the same
  // way.
  pass(3s);
  tap("btnComplete");
  reach<WorkingScene>();
  tapUntil("ButtonGoRoom");
  tap("ButtonGoRoom");
  reach<NoCharaRoomScene>();
  tap("btnDeco");
  tap("btnComplete");
  reach<NoCharaRoomScene>();
  tap("btnItem");
  tap("btnNormal");
  see("closeBtn");
  lookAway("tamvelo/work cancelWork");
  pass(3s);
  tap("closeBtn");
  reach<MyRoomScene>();
}

TEST_F(DevicesJourney, TheOpeningGoesOnWithWhatWasDoneThere) {
  startAs("new");
  hear("あるけない");
  rest();
  // Each step of the opening is done elsewhere while the talk here rests, and the next line must
  // follow from the new state instead of asking for the step again. Fields set with player.change
  // are followed by getSelf, so that the game reads them.
  lookAway("tamvelo/userData eat", "[0]");
  hear("あったかくて");
  rest();
  player.change("{'level': 3, 'userName': 'はな', 'pomulName': 'もち'}");
  lookAway("tamvelo/userData getSelf");
  hear("ボクは クラゲ");
  rest();
  lookAway("tamvelo/work startWork2", "[1]");
  hear("おきゅうりょうを もらおう");
  rest();
  player.change("{'flags': [1, 2, 7, 8]}");
  lookAway("tamvelo/userData getSelf");
  tap("btnEtc");
  reach<EtcScene>();
}

TEST_F(DevicesJourney, APlaceForASouvenirThatWasPaidForThereIsFilledHere) {
  startAs("veteran", {.with = "{'mile': 500, 'fatigue': 0, 'kmoney': 100}"});
  player.call("tamvelo/travel startMileTravel", "[1, 'yui', 'sora']");
  skip(3h);
  restart();
  reach<ChoiceGiftScene>();
  // The bag grows without this screen knowing, so three souvenirs still look complete. Completing
  // them brings the message, and then the fourth place appears.
  player.call("tamvelo/travel expandGiftBagSize", "[10]");
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
  tap("btnComplete");
  see("おみやげを、もっとえらべます。");
  tap("OK");
  see("btnOwn2", 60s);
  giveSouvenir("btnOwn2");
  tap("btnComplete");
  reach<MyRoomScene>();
}

TEST_F(DevicesJourney, NothingIsCelebratedTwice) {
  // Set just below a threshold, so that one bath is enough to raise the level. That bath happens
  // elsewhere; here the level has to arrive without a celebration or a certificate left waiting.
  startAs("veteran",
          {.with = "{'own': {'counter': {'bathSelf': 999}}, 'clean': 10, 'exp': 99, 'level': 5}"});
  player.call("tamvelo/userData bath", "[7000]");
  player.change("{'clean': 100}");
  const qint64 level = player.number("level");
  EXPECT_GT(level, 5);
  useFirst("btnBath");
  see("まだ、きれいです", 60s);
  tap("OK");
  reach<MyRoomScene>();
  rest();
  EXPECT_EQ(UserData::viewer()->level, level);
  EXPECT_TRUE(AchiveCertSignal::waiting().empty());
}

TEST_F(DevicesJourney, NumbersOnTheScreenFollowTheRecord) {
  startAs("veteran", {.with = "{'level': 200, 'tolmi': 5000}"});
  // Expects the game to be in the background already. The old number must still stand before the
  // return, which proves that it is the return that changes it.
  auto expectNext = [this](const char* field, const char* before, const char* now) {
    EXPECT_EQ(textOf(field), before);
    driver.setActive(true);
    until([&] { return textOf(field) == now; });
  };
  see("BaloonFreeTravel");
  driver.setActive(false);
  player.change("{'availableFreeTravel': '+1d'}");
  driver.setActive(true);
  seeNo("BaloonFreeTravel");

  goShopping();
  driver.setActive(false);
  player.change("{'shopLevel': 4, 'collectedItems': 33}");
  expectNext("ctfLevel", "3", "4");
  tap("cell0");
  driver.setActive(false);
  const QJsonValue slot = player.call("tamvelo/shop getShop")["items"][0];
  player.call("tamvelo/shop buy", QString("[0, %1, false]").arg(slot["itemInfoId"].toInt()));
  // Puts back what the purchase cost, so that the sold-out item is the one difference here and the
  // next check can start from 5000.
  player.change("{'tolmi': 5000}");
  driver.setActive(true);
  seeNo("btnBuy");
  EXPECT_FALSE(canTap("cell0"));
  tap("closeBtn");

  driver.setActive(false);
  player.change("{'tolmi': 4000}");
  expectNext("ctfTolmi", "5000", "4000");

  tap("btnSozaiShop");
  see("btnBuyTolmi");
  driver.setActive(false);
  QJsonArray draw{player.call("tamvelo/bottaShop getShop"), 100, 1};
  player.call("tamvelo/bottaShop buy", QJsonDocument(draw).toJson());
  // One draw for 100 raises the next price to 200 and leaves 3900 of the 4000.
  expectNext("tfTolmiPrice", "100", "200");
  EXPECT_EQ(textOf("ctfTolmi"), "3900");

  push(make<SelectMaterialScene>());
  const QString full = textOf("tfNum");
  driver.setActive(false);
  player.change("{'items': 'あかいしずく×0'}");
  driver.setActive(true);
  until([&] { return textOf("tfNum") != full; });
  auto shown = [] { return cellWhere([](auto& info) { return info.name == "いと"; }); };
  EXPECT_TRUE(shown());
  driver.setActive(false);
  player.change("{'items': 'いと×0 さとう×30'}");  // as many as before
  driver.setActive(true);
  // Waits for the item itself to disappear, because the number shown does not change in this
  // exchange and would tell nothing.
  until([&] { return !shown(); });

  push(make<PrepareWorkScene>());
  driver.setActive(false);
  player.change("{'items': '友情バッジ×0'}");
  expectNext("tfBadgeNum", "× 1", "× 0");
}

TEST_F(DevicesJourney, APresentThatWasReceivedThereIsInHisBag) {
  startAs("veteran");
  tap("btnMail");
  see("ホットケーキのプレゼント");
  for (const QJsonValue& letter :
       player.call("tamvelo/message getMessages", "[null, 50]").toArray()) {
    if (letter["title"] != "ホットケーキのプレゼント") continue;
    player.call("tamvelo/message open3", "[['" + letter["keyString"].toString() + "'], false]");
  }
  // Counted after the letter was opened elsewhere. Receiving it here again must bring the viewer
  // to this number and add nothing to the record.
  const int had = player.count("ホットケーキ");
  EXPECT_GT(had, 0);
  tap("ホットケーキのプレゼント");
  tap("btnReceive");
  until([&] { return UserData::viewer()->countItem(player.itemId("ホットケーキ")) == had; });
  EXPECT_EQ(player.count("ホットケーキ"), had);
}

}  // namespace
