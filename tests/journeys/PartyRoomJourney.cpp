/*
 * Walks through the party screens as a player would, tapping buttons by name and waiting for
 * scenes and texts, while standIn makes chosen requests fail or lag. Most tests start from a named
 * player, often with the held party that withParty writes into his record, and then enter the room
 * through openRoom. The room's event and mode travel through shared state and not as arguments, so
 * both are set before the transition. The same state is used by the named detours at the top,
 * which open these screens directly. Checks read two records: player for what is stored, and
 * UserData for what the app holds in memory.
 */
#include "helper/party/PartyEventUtil.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/stage/Stage.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/guest/list/GuestCandidateScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/party/editor/LayoutPartyRoomScene.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/room/GotItemComponent.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "scenes/party/room/UnlockGuestCharaRoomWin.h"
#include "scenes/party/start/ChoicePartyMemberScene.h"
#include "scenes/party/top/PartyConfigScene.h"
#include "scenes/party/top/PartyEventClearUtil.h"
#include "scenes/party/top/PartyNameInfoScene.h"
#include "scenes/party/top/PartyTopScene.h"
#include "scenes/party/top/UsablePartyItemScene.h"
#include "scenes/select/MakeItemScene.h"
#include "scenes/select/SelectMaterialScene.h"
#include "script/scripts/PartyScripts.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"

namespace {

using PartyMode = PartyHelper::Mode;

// The garden is event 0, and openGardenRoom and openRoom target the same id. The Christmas test
// opens event 1 by itself.
void openGardenTop() {
  TransitSceneUtil::transitPartyTopScene(Master::partyManager()->getEventInfoById(0));
}

const Detour toPartyTop("party", openGardenTop);
/// The mode is kept for this one opening. All but the waiting need a party that has begun.
void openGardenRoom(PartyMode mode) {
  // The transition below takes no arguments, so the event has to be targeted before it runs.
  PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
  // The guest list is read from the slot, so the check has to wait until the party data is loaded.
  Detour::openAfter(PartyHelper::loadPartyDataIfNeed(), [mode] {
    // With no guests the asked-for mode is dropped and the room opens without a reservation; a
    // detour to the result of a party that never began must not force that mode.
    if (!PartyHelper::slot()->partyGuests.empty()) PartyHelper::reservedModeClass = mode;
    TransitSceneUtil::transitPartyRoomScene();
    // Cleared at the next scene replacement and not right after the transition call, when the room
    // may not have read it yet. addOnce keeps later replacements from clearing a mode that
    // somebody else has reserved.
    Director::sigReplaceScene.addOnce(app(), [] { PartyHelper::reservedModeClass.reset(); });
  });
}

const Detour toPartyRoom("party room", [] { openGardenRoom(PartyMode::Waiting); });
const Detour toPlayingParty("held party", [] { openGardenRoom(PartyMode::Playing); });
const Detour toPartyResult("held party's result", [] { openGardenRoom(PartyMode::GuestResult); });

/// The penguin reaches levels 2, 3 and 4; the rabbit comes for the first time.
QString withParty(const QString& endsIn) {
  // endsIn is an offset from now that becomes the leaving time: "+1h" gives a party still going
  // on, "-1m" one that is over. Gifts are stacks written as name×count and parted by spaces, so
  // the three guests bring 2 + 3 + 1 = 6 stacks. Tests count on these numbers, and one also
  // replaces the freeKmoney text literally, so a change here reaches them.
  return R"({'freeKmoney': 500, 'heldParty': {'guestLeaveDate': ')" + endsIn +
         R"(', 'friend1': 'yui',
    'friend1ClothesId': '@きらきらドレス', 'guests': [
      {'guestId': 0, 'satisfied': 2, 'exp': 20, 'gifts': 'ねこさんコイン×2 いと×3'},
      {'guestId': 2, 'satisfied': 5, 'exp': 320, 'gifts': 'ねこさんへの招待状×1 クラッカー×1 トルミ×300'},
      {'guestId': 3, 'satisfied': 3, 'exp': 20, 'gifts': 'うさぎさんコイン×1'}]}})";
}

struct PartyRoomJourney : Journey {
  // The reserved mode is static and outlives the fixture. Without this, a test that stops halfway
  // would hand its mode to the next one.
  ~PartyRoomJourney() override { PartyHelper::reservedModeClass.reset(); }

  // Reserves the mode whether or not there are guests, unlike openGardenRoom, and does not clear
  // it afterwards. Waiting for the loading scene first matters when a room is already on stage:
  // otherwise the old room could be taken for the new one.
  Ref<PartyRoomScene> openRoom(PartyMode mode) {
    PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
    PartyHelper::reservedModeClass = mode;
    TransitSceneUtil::transitPartyRoomScene();
    reach<LoadingBaseScene>();
    return reach<PartyRoomScene>();
  }

  // Opens the selection with the given button, marks the item's cell and confirms. The item has to
  // be among the cells on show, or tapCell fails the test.
  void choose(const char* button, const QString& item) {
    tap(button);
    tapCell(player.itemId(item));
    tap("btnChoice");
  }

  // Expects the help button on the current screen and compares just the end of the address, so the
  // host and folder don't matter.
  void readHelp(const QString& page) {
    tap("btnHelp");
    EXPECT_TRUE(InfomationWindow::initialUrl().endsWith(page + ".html"));
    pass(1s);
    picture(page);
    // The window underneath may have a btnClose of its own, as the usable items do, so the button
    // is picked by a text of the help page.
    tap(beside("1日1回", "btnClose"));
    // The next tap must not land while the help window is still closing.
    until([] { return !InfomationWindow::isShowing(); });
  }

  // Searches the selection scene that is open now. Cells without an item are passed over, and the
  // first match ends the search; when nothing matches, the failure names the missing id.
  void tapCell(int itemId) {
    for (const auto& cell : reach<SelectItemBaseScene>()->buttons()) {
      if (cell->itemInfo() && cell->itemInfo()->id == itemId) return tap(cell);
    }
    fail("no cell shows item " + QString::number(itemId));
  }
};

// Goes through the four windows behind the event's top page in one sitting, so each has to close
// and leave the page usable for the next.
TEST_F(PartyRoomJourney, TheEventsPageLeadsToItemsNamesAndSettings) {
  startAs("veteran");
  openGardenTop();
  reach<PartyTopScene>();
  see("2018/7/1 0:00 〜");
  picture("top page");

  tap("btnUsableItem");
  picture("parameters");
  EXPECT_FALSE(shows("btn6"));
  // The shop's answer fails while the item list opens. The list must still appear and become
  // tappable within two seconds.
  standIn.fail(500, "shop getShop");
  tap("btn1");
  auto items = reach<UsablePartyItemScene>();
  see("ブリリアントのアイテム");
  until([&] { return canTap(items->buttons()[0]); }, 2s);
  standIn.behave();
  tap(items->buttons()[0]);
  EXPECT_EQ(textOf("tfHowToGet"), "工房レベル10で製造");
  // The item's recipe asks for workshop level 10, so there is nothing to make yet and the button
  // stays dead.
  EXPECT_FALSE(canTap("btnMakeItem"));
  picture("usable items");
  // Owning one piece changes the hint from the required level to a plain invitation to make it.
  // The count is set in the app's own record, without a request.
  UserData::viewer()->getOrCreateItem(*items->selectedInfo())->num = 1;
  // The panel is filled when a cell is chosen, so going to another cell and back makes it read the
  // new count.
  tap(items->buttons()[1]);
  tap(items->buttons()[0]);
  EXPECT_EQ(textOf("tfHowToGet"), "工房で製造する");
  tap("btnMakeItem");
  reach<AtelierScene>();
  tap("closeBtn");
  tapCell(player.itemId("ほしのモビール"));
  EXPECT_EQ(textOf("tfHowToGet"), "ショップで購入する");
  EXPECT_FALSE(shows("btnGoShop"));
  tap("closeBtn");
  tap("btnClose");

  tap("btnPartyName");
  see("総パーティー回数: 13回");
  // A name that has not come up yet hides behind question marks with a count of 0 and can't be
  // opened.
  EXPECT_EQ(textOf("btn2"), "No.3 ？？？？？ 0回");
  EXPECT_FALSE(canTap("btn2"));
  picture("names");
  tap("btn1");
  reach<PartyNameInfoScene>();
  see("開催: 4回");
  picture("a name");
  tap("closeBtn");
  tap("btnClose");

  tap("btnConfig");
  picture("settings");
  tap("showPartyRoom");
  tap("btnOk");
  reach<PartyTopScene>();
  // The switch says "show" but the record keeps "hide", so turning it off must store true.
  EXPECT_TRUE(player.field("hidePartyRoom").toBool());
}

// Covers the room before a party and then its editor: saving and loading a layout, moving and
// removing decorations, and leaving without taking the changes over.
TEST_F(PartyRoomJourney, WaitsForAPartyAndIsFurnished) {
  startAs(
      "veteran",
      {.with =
           "{'friendPoint': 199, 'own': {'party': {'events': {'0': {'level': 5}}}}, 'items': 'ぼうえんきょう×1 シャンデリア×1 "
           "かんたんパーティーのかべ×1 かんたんパーティーのゆか×1'}"});
  openGardenTop();
  tap("btnRoom");
  auto room = reach<PartyRoomScene>();
  EXPECT_FALSE(room->pomul());
  pass(2s);
  picture("waiting");
  // With 199 friend points this start is answered by a window that btnOk closes, while the start
  // by kmoney gets as far as btnNext.
  tap("btnStartByFrinedPoint");
  tap("btnOk");
  tap("btnStartByKmoney");
  see("btnNext");
  tap("closeBtn");
  tap("btnCandidate");
  reach<GuestCandidateScene>();
  tap("closeBtn");

  tap("btnEdit");
  auto editor = reach<LayoutPartyRoomScene>();
  picture("editor");

  // A piece whose picture fails stays chosen, and so comes back with a saved layout.
  int telescope = player.itemId("ぼうえんきょう"), table = editor->editingEquipments.tableId;
  tap("btnKagu");
  tap("tabObj");
  tapCell(telescope);
  settle();
  // Set after the selection list has settled, so that the failure hits the piece in the room and
  // not the list it is chosen from.
  standIn.fail(404, "telescope");
  tap("btnChange");
  reach<LayoutPartyRoomScene>();
  // The failed picture must not leave the editor locked; saving has to be possible again within
  // three seconds.
  until([&] { return canTap("btnSaveAndLoad"); }, 3s);
  EXPECT_EQ(editor->editingEquipments.objId, telescope);
  standIn.behave();
  tap("btnSaveAndLoad");
  tap("btnSave");
  tap("slot0");
  tap("btnSave");
  tap("stfName");
  // The line break ends the input, and with it the name is entered.
  type("ほし\n");
  tap("btnNext");
  tap("OK");
  tap("closeBtn");
  tap("btnLoad");
  tap("slot0");
  tap("btnLoad");
  tap("btnNext");
  // Loading a layout goes through the loading scene to a new editor. The reference has to be
  // fetched again, since the old one would still show the values from before and prove nothing.
  reach<LoadingBaseScene>();
  editor = reach<LayoutPartyRoomScene>();
  EXPECT_EQ(editor->editingEquipments.objId, telescope);
  // The table was never touched, so it shows that the layout restores the other pieces as well.
  EXPECT_EQ(editor->editingEquipments.tableId, table);

  // No decoration can be added; those that are there can be moved and put away.
  tap("btnAdd");
  tap("tabCeiling");
  tapCell(player.itemId("シャンデリア"));
  tap("btnChange");
  see("てんじょうをルームに置くことはできません。");
  tap("OK");
  tap("closeBtn");
  reach<LayoutPartyRoomScene>();
  settle();
  // A tap on a decoration in the room picks it up for moving. Until its place is confirmed, the
  // guest button is gone.
  tapAt({410, 50});
  see("この位置に決定");
  seeNo("btnGuest");
  picture("placing");
  tap("この位置に決定");
  tap("btnGuest");
  reach<GuestCandidateScene>();
  tap("closeBtn");
  tap("btnLayoutedList");
  tap("tabCeiling");
  tapCell(player.itemId("まるいでんき"));
  tap("btnRemove");
  see("まるいでんきを部屋から片付けました");
  tap("closeBtn");

  tap("btnComplete");
  // Completing is refused with a message, so the editor can be left just by closing it and
  // agreeing.
  see("party機能は削除されました");
  tap("OK");
  tap("btnDetial");
  tap("closeBtn");
  tap("btnClose");
  tap("はい");
  reach<PartyRoomScene>();
  // The editor had the telescope as its object. The slot still has the hammock, so closing has
  // thrown away the edits.
  EXPECT_EQ(PartyHelper::slot()->equipments.objId, player.itemId("ハンモック"));
  tap("IconButtonDecoClose");
  reach<PartyTopScene>();
}

// Opens the same held party twice. The first visit plays the arrivals, the second must show their
// outcome at once.
TEST_F(PartyRoomJourney, GuestsComeOneByOneAndNothingPlaysTwice) {
  startAs("veteran", {.with = withParty("+1h")});
  // The party is cut to 35 seconds after the start, so that starting up uses up none of them.
  player.change(withParty("+35s"));
  auto room = openRoom(PartyMode::Playing);
  // The first guest stands at his place while the third is still at 600 or beyond: they come in
  // turn.
  EXPECT_EQ(room->guestCharas[0]->x(), 290);
  EXPECT_GE(room->guestCharas[2]->x(), 600);
  see("お助けぽむる");
  see("……わるくない。");
  see("text_new");
  until([&] { return room->gotRewardComponent->items().size() == 3; });
  glimpse("playing");

  // The penguin's meter is still running.
  room = openRoom(PartyMode::Playing);
  // Read without waiting: all 2 + 3 + 1 = 6 stacks of the three guests are there as soon as the
  // room is, so no gift is handed over again.
  EXPECT_EQ(room->gotRewardComponent->items().size(), 6);
  pass(1s);
  picture("playing, come back");
  tapAt({430, 200});
  seeNo("もらったおみやげ", 1s);

  // The party ends during a photo.
  tap("btnCamera");
  // The end is brought about by hand: the mode is reserved first, so that it is in place when the
  // signal leads on to the result.
  PartyHelper::reservedModeClass = PartyMode::GuestResult;
  $party().sigEndParty.dispatch($party().data());
  pass(1s);
  // A second after the signal the room is still the active scene, because the open camera holds
  // the change back. Closing it lets the result come.
  EXPECT_TRUE(room->isActive());
  tap("closeBtn");
  see("パーティーのけっか");
}

TEST_F(PartyRoomJourney, AGuestLooksAroundBeforeHeDances) {
  startAs("veteran", {.with = withParty("+1h")});
  player.change(withParty("+60s"));
  Ref<Chara> guest = openRoom(PartyMode::Playing)->guestCharas[0];
  until([&] { return guest->currentAction == "kyorokyoro"; });
  pass(1s);
  // Seeing the action once would also be true of one that is cut off at its start, so it has to
  // last another second.
  EXPECT_EQ(guest->currentAction, "kyorokyoro");
}

// Follows a finished party from the rank-ups through the choice of presents to the room at home,
// with one interruption in the middle.
TEST_F(PartyRoomJourney, TheResultLeadsToThePresentsAndHome) {
  startAs("veteran", {.with = withParty("-1m")});
  // Both counts are taken before the result opens, as the later checks compare against them.
  int threads = player.count("いと"), kmoney = UserData::viewer()->kmoney;
  openRoom(PartyMode::GuestResult);
  see("ペンギンさん ランクアップボーナス");
  tapUntil("ペンギンさんの部屋に遊びにいけるようになりました");
  picture("room unlocked");
  // The result has a btnOk too, so the one belonging to the unlock window is found by its text.
  tap(beside("ペンギンさんの部屋", "btnOk"));
  // The penguin rises several levels, and the unlock window comes in between. Its bonuses must go
  // on after the window closes.
  see("ペンギンさん ランクアップボーナス");
  tapUntil("ゲストの部屋にあそびにいこう！");
  picture("guest rooms");
  tapAt({430, 600});
  seeNo("ゲストの部屋にあそびにいこう！");
  picture("result");
  tap("btnOk");

  see("どのおみやげを持っていくぽむる？");
  // With nothing chosen the presents can't be completed. That refusal also lends weight to the
  // btnComplete near the end, which has to find all places filled.
  tap("btnComplete");
  see("全員のおみやげを選んでください。");
  tap("OK");
  // An invitation is refused for one's own bag, but a member may have it, as the choice for
  // member0 shows.
  choose("bag0", "ねこさんへの招待状");
  see("招待状は自分では受け取ることができません。");
  tap("OK");
  tap("closeBtn");
  choose("bag0", "いと");
  tap("member0");
  tapCell(player.itemId("ねこさんへの招待状"));
  see("ゆいへのおみやげを選択");
  picture("a member's present");
  tap("btnChoice");
  tap("btnAdd");
  tap("はい");
  see("bag1");
  // The price is read from the master data, so a changed price doesn't break the check.
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney - Master::versions()->expandGiftBagSizeCost);
  choose("bag1", "トルミ");
  reach<PartyRoomScene>();
  pass(1.5s);
  picture("presents");

  // He comes back to his choice; the guests' clips have to be fetched then.
  openRoom(PartyMode::ChoiceReward);
  tap("btnPartyResult");
  tap("btnOk");
  // Just this one present is chosen after coming back. Completing succeeds, so the choices for
  // both bags and the first member have outlived the reopened room.
  choose("member1", "クラッカー");
  tap("btnComplete");
  reach<MyRoomScene>();
  // The cat's gift was a stack of three threads. The stored record and the app's own must both
  // have grown by 3.
  EXPECT_EQ(player.count("いと"), threads + 3);
  EXPECT_EQ(UserData::viewer()->getHaveItemNum(player.itemId("いと")), threads + 3);
  see("お助けぽむる");
  picture("brought home");
  tapUntil("いいきぶんてんかんになった！");
}

// Peels off the reasons against a start one at a time, then begins a party without leaving the
// room, and lastly lets it end under other screens.
TEST_F(PartyRoomJourney, StartsOnlyWhenHeCanAndThenInPlace) {
  startAs("veteran", {.with = withParty("+1h")});
  // A reference to the app's live record: the assignments below change what the screens see,
  // without a request.
  UserData& own = *UserData::viewer();
  auto room = openRoom(PartyMode::Waiting);
  auto isRefused = [&](const char* button, const char* reason, const char* answer) {
    tap(button);
    see(reason);
    tap(answer);
    seeNo(reason);
  };
  own.friendPoint = 200;
  own.kmoney = 50;
  // Travel, work and a full bag all apply from the beginning. The first refusal names travel and
  // the second work, so this also checks the order in which they are told.
  own.travel.travelInfoId = own.work.workInfoId = 1;
  // The limit drops to the number of materials he has, which makes the bag exactly full. exchange
  // hands back the old limit, to be restored once the refusal has been seen.
  int bagSize = std::exchange(own.maxMaterialNum, own.materialNum);
  isRefused("btnStartByKmoney", "おでかけ中なので", "OK");
  own.travel.travelInfoId = TravelInfo::ID_NO_TRAVEL;
  isRefused("btnStartByFrinedPoint", "バイト中なので", "OK");
  own.work.workInfoId = WorkInfo::ID_NO_WORK;
  isRefused("btnStartByKmoney", "これ以上持てません", "整理する");
  reach<SelectMaterialScene>();
  tap("closeBtn");
  own.maxMaterialNum = bagSize;

  tap("freeParty");
  picture("free party");
  tap("btnCancel");
  tap("freeParty");
  tap("btnWatch");
  tap("btnNext");
  reach<ChoicePartyMemberScene>();
  see("btnWatchAd");
  tap("btnYoho");
  reach<GuestCandidateScene>();
  tap("closeBtn");

  // The cat is at the top level.
  $party().getGuestById(0)->level = $party().getGuestById(0)->eventGuestInfo()->maxLevel;
  // beginParty gets a result made by hand, so no ad and no payment is needed. It carries the
  // current slot with the guests from withParty.
  auto granted = make<PartyResult>();
  granted->roomSlot = PartyHelper::slot();
  reach<ChoicePartyMemberScene>()->beginParty(granted);
  see("第1回");
  see("パーティーをスタートしました");
  // The very same room object must still be there: the party started without a change of scene to
  // a new room.
  EXPECT_EQ(reach<PartyRoomScene>(), room);
  EXPECT_FALSE(shows("freeParty"));
  see("MAX");
  // The cat comes first and brings two stacks, coins and threads.
  until([&] { return room->gotRewardComponent->items().size() == 2; });
  glimpse("started in place");

  // The end finds him under another screen, and then at home.
  room = nullptr;
  // The end is signalled while the settings lie over the room. The result button must be there
  // once they are closed; at home a message tells of the end instead.
  push<PartyConfigScene>();
  PartyHelper::reservedModeClass = PartyMode::ChoiceReward;
  $party().sigEndParty.dispatch($party().data());
  tap("btnCancel");
  see("btnPartyResult");
  TransitSceneUtil::transitHome();
  reach<MyRoomScene>();
  $party().sigEndParty.dispatch($party().data());
  see("パーティーが終了しました");

  // A guest who can't be had doesn't leave the screen black.
  openRoom(PartyMode::Waiting);
  tap("btnStartByKmoney");
  tap("btnNext");
  settle();
  // Guest 1 is not among the guests of withParty, so his clip has yet to be fetched and its
  // failure takes effect.
  PartyHelper::slot()->partyGuests[0]->guestId = 1;
  standIn.fail(404, "guest_kuma");
  reach<ChoicePartyMemberScene>()->beginParty(granted);
  reach<LoadingBaseScene>();
}

TEST_F(PartyRoomJourney, TheResultBearsMissingGuestsAndTellsWishes) {
  // The replacement works on the literal text that withParty writes. Should that text change
  // there, nothing would be replaced and he would keep his 500.
  startAs(
      "veteran",
      {.with = withParty("-1m").replace(
           "'freeKmoney': 500",
           "'freeKmoney': 0, 'purchasedKmoney': 0, 'wishItemIds': ['@いと'], 'wishItemNum': [900]")});
  standIn.fail(404, "guest_penguin");
  openRoom(PartyMode::ChoiceReward);
  tap("btnPartyResult");
  tap("OK");
  tap("btnAdd");
  tap("はい");
  // With no kmoney of either kind, agreeing to a larger bag leads to the offer to buy some.
  see("btnBuy");
  tap("btnClose");

  UnlockGuestCharaRoomWin::show(2, Director::topLayerSprite());
  picture("unlocked without him");
  tap("btnOk");
  seeNo("ペンギンさんの部屋");
  standIn.slow(18, "guest_penguin");
  UnlockGuestCharaRoomWin::show(2, Director::topLayerSprite());
  // The clip takes 18 seconds: 16 skipped and 3 played make 19, so it arrives late, while the
  // window is still up. The window must close as usual even then.
  skip(16s);
  pass(3s);
  tap("btnOk");
  seeNo("ペンギンさんの部屋");
  standIn.behave();

  tap("bag0");
  tapCell(player.itemId("いと"));
  EXPECT_EQ(textOf("tfWish"), "ほしいアイテムです");
  picture("a wish");
  tap("btnMake");
  reach<MakeItemScene>();
  tap("closeBtn");
  tapCell(player.itemId("クラッカー"));
  // The wish text has to be cleared when an item he doesn't wish for is chosen, and not stay from
  // the cell before.
  EXPECT_EQ(textOf("tfWish"), "");
  tap("closeBtn");

  $party().getGuestById(0)->level = $party().getGuestById(0)->eventGuestInfo()->maxLevel;
  tap("btnPartyResult");
  see("MAX");
  picture("top level");
  readHelp("help_party_satisfied");
  tap(nth(0, "btnSatisfied"));
  see("tfSum");
  settle();
  tapAt({60, 60});
  tap("btnOk");
  // Closing the result must lead back to the presents with their buttons working.
  until([&] { return canTap("btnAdd"); });
}

TEST_F(PartyRoomJourney, TheChristmasPageShowsItsGoalAndHelps) {
  startAs("veteran");
  // Without certificates the page still has a goal to show.
  UserData::viewer()->certs = {};
  TransitSceneUtil::transitPartyTopScene(Master::partyManager()->getEventInfoById(1));
  see("3人のゲストを発見する");
  pass(1s);
  glimpse("goal");
  tap("nextGoal");
  pass(5s);
  // An opened goal stays for as long as he leaves it open, here five seconds; closing it makes it
  // go.
  EXPECT_TRUE(shows("nextGoal"));
  glimpse("goal opened");
  tap("closeBtn");
  seeNo("nextGoal", 6s);
  readHelp("event_xmas");
  tap("btnUsableItem");
  readHelp("help_party_usable_item");
  tap("btnClose");
  see("nextGoal");
  tap("btnPartyName");
  readHelp("help_party_name");
  tap("btn0");
  reach<PartyNameInfoScene>();
  picture("a Christmas name");
}

// A congratulation counts as given when its flag has been stored. The test makes the first attempt
// to store it fail, and then goes on to the next steps.
TEST_F(PartyRoomJourney, CongratulatesOnceOnEachStep) {
  startAs("veteran", {.with = withParty("+1h")});
  // The rabbit is the guest who had not come yet, so a single visit completes the list.
  player.change("{'own': {'party': {'events': {'0': {'guestVisitCount': {'3': 1}}}}}}");
  standIn.fail(500, "party setFlag");
  openGardenTop();
  see("ゲストコンプリート！");
  picture("all guests");
  // The failing request has to be over before standIn behaves again, or it might succeed after
  // all.
  until([] { return !LoadingIcon::isShown(); });
  standIn.behave();
  tapAt({480, 600});
  // Opening and cancelling the settings returns to the top page, which looks again for something
  // to congratulate on.
  tap("btnConfig");
  tap("btnCancel");
  // The flag could not be stored the first time, so the message comes again. After this showing it
  // must not.
  see("ゲストコンプリート！");
  settle();
  tapAt({480, 600});
  seeNo("ゲストコンプリート！");
  EXPECT_EQ(PartyEventClearUtil::getTaskClass(), nullptr);
  // This certificate was the last one lacking, so the next look finds everything complete.
  UserData::viewer()->certs.set(22);
  tap("btnConfig");
  tap("btnCancel");
  see("フルコンプリート！");
  picture("all certificates");
  tapAt({480, 600});
  seeNo("フルコンプリート！");
  EXPECT_EQ(PartyEventClearUtil::getTaskClass(), nullptr);

  // One piece of each event item leaves the coins as the next thing to collect.
  for (const Ref<Item>& item : PartyEventUtil::getEventItems(true)) {
    UserData::viewer()->getOrCreateItem(*item->itemInfo())->num = 1;
  }
  openGardenTop();
  see("キャラコインを集めよう！");
  picture("coins");
  tap("btnMakeItem");
  reach<MakeItemScene>();
  // The hint belongs to the top page and must not lie over the scene it leads to.
  EXPECT_FALSE(shows("キャラコインを集めよう！"));
  tap("closeBtn");
  tap("btnCert");
  see("ねこさんのしんゆう");
  picture("certificates with coins");
  tap("closeBtn");
  tap("btnOk");
  EXPECT_TRUE($party().getFlag(PartyEventData::ToldCleared));
}

TEST_F(PartyRoomJourney, TheTestPartyShowsItsMenuAndEnds) {
  startAs("veteran");
  // The guest number and the guest ids are static. They are put back at the end, so that later
  // tests find the usual ones.
  TestPlayingPartyMode::guestNum = 2;
  auto room = openRoom(PartyMode::TestPlaying);
  EXPECT_EQ(room->guestCharas.size(), 2);
  see("終了 23:59");
  settle();
  tapAt({430, 150});
  tap("btnYoho");
  picture("test party");
  EXPECT_TRUE(shows("btnYoho"));
  // The global tab stays locked for the whole test party, also while its menu is open.
  EXPECT_FALSE(GlobalTab::instance().enable());
  tapAt({430, 150});
  seeNo("btnYoho");
  bool ended = false;
  TestPlayingPartyMode::sigComplete.addOnce(room.get(), [&] { ended = true; });
  tap("IconButtonDecoClose");
  EXPECT_TRUE(ended);

  // A room that can't be had is given up after the third try, and the test with it.
  room = nullptr;
  ended = false;
  // The listener now belongs to the stage, since there is no room to own it: this one never opens.
  TestPlayingPartyMode::sigComplete.addOnce(&Stage::get(), [&] { ended = true; });
  // The rabbit as sole guest makes the room depend on exactly the clip that fails next.
  TestPlayingPartyMode::guestIds = {3};
  standIn.fail(404, "guest_usagi");
  TransitSceneUtil::transitPartyRoomScene();
  for (int tries = 0; tries < 3; ++tries) tap("OK");
  reach<MyRoomScene>();
  EXPECT_TRUE(ended);
  TestPlayingPartyMode::guestIds = {0, 1, 2};
  TestPlayingPartyMode::guestNum = 0;
}

}  // namespace
