/*
 * Tries out clothes, walls, music and furniture, which show in the room before the player has
 * agreed to them. tryOut leads from the free room to the open question, answer replies and waits
 * until the room is free again, and the tests then compare what is on screen, what the app holds
 * and what is stored. Refusing or failing has to restore all of it. The later tests do the same
 * with the creature away, with a banner on screen and with answers that come late.
 */
#include <QImage>

#include "helper/ad/AdBannerManager.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/display/Pixels.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/away/NoCharaMenuMode.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "scenes/home/care/MenuHelper.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/select/SelectItemScene.h"
#include "scenes/work/WorkingScene.h"
#include "script/ScriptRuntime.h"
#include "support/FixedBanner.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/sound/XSoundManager.h"

namespace {

struct PreviewJourney : Journey {
  // Ribbon, Cream and LowTable are what the novice has on and around him at the start. They are
  // the values to which a refusal has to return.
  static constexpr int StrawHat = 1001, Ribbon = 1002, MusicBox = 2001, Cream = 4000,
                       Seaside = 4001, NoTable = 5000, LowTable = 5001, BeachTable = 5002;

  void start(bool ads = false) {
    startAs(
        "novice",
        {.with =
             "{'items': 'むぎわらぼうし×1 海の見えるかべ×1 ビーチテーブル×1 なみまのオルゴール×1'}",
         .ads = ads});
  }
  // Null while another scene is running, which rest allows for. room goes through it without
  // asking, so it may be called at home alone.
  static Ref<MyRoomScene> home() { return Director::runningScene().as<MyRoomScene>(); }
  static Ref<RoomContainerBase> room() { return home()->roomContainer(); }
  static const Equipments& equipped() { return UserData::viewer()->equipments; }

  // The line defaults to that of the caller, so a failure points to the step in the test and not
  // to this helper. Besides the free mode it demands that the tab, the touch area and the loading
  // icon are back to normal: a lock left behind would otherwise show up much later.
  void rest(Line line = Line::current()) {
    until([] { return home() && home()->currentMode().as<FreeMode>(); }, Patience, line);
    settle();
    EXPECT_TRUE(GlobalTab::instance().enable()) << line.line();
    EXPECT_TRUE(TouchManager::enableTouchArea()) << line.line();
    EXPECT_FALSE(LoadingIcon::isShown()) << line.line();
  }
  // Ends with the piece on trial. Without a tab the selection stays on the one it opens with, and
  // players who can decorate have one more button to pass.
  void tryOut(const char* tab, int itemId, Line line = Line::current()) {
    tapUntil("btnBath", line);
    tap("btnItem", line);
    if (UserData::viewer()->enableDecoItem()) tap("btnNormal", line);
    reach<SelectItemScene>(Patience, line);
    if (tab) tap(tab, line);
    chooseIn(*this, itemId, line);
    tap("btnChange", line);
  }
  void answer(const char* button, Line line = Line::current()) {
    tap(button, line);
    rest(line);
  }
};

TEST_F(PreviewJourney, ClothesAWallAndMusicShowBeforeTheQuestionAndNoPutsThemBack) {
  start();
  auto wallColour = [] { return room()->wallAndFloor->pixels()->pixel(700, 150); };
  auto cream = wallColour();
  tryOut(nullptr, Seaside);
  see("変更しますか？");
  EXPECT_NE(wallColour(), cream);
  picture("wall");
  answer("いいえ");
  EXPECT_EQ(wallColour(), cream);
  // The stored wall is checked as well: showing a preview must not have sent anything.
  EXPECT_EQ(player.number("equipments.wallId"), Cream);
  tryOut(nullptr, Seaside);
  answer("はい");
  EXPECT_NE(wallColour(), cream);
  EXPECT_EQ(player.number("equipments.wallId"), Seaside);

  // The clip itself is kept, so that the later comparison asks for the very same object and not
  // for one that looks alike.
  Ref<Clip> ribbon = home()->pomul()->mc;
  tryOut("tabClothes", StrawHat);
  see("変更しますか？");
  EXPECT_NE(home()->pomul()->mc, ribbon);
  EXPECT_FALSE(home()->scriptRuntime->currentScript()) << "what it held would hang in the air";
  picture("clothes");
  EXPECT_LT(placeOf("はい").y(), 240);  // above the hat
  answer("いいえ");
  EXPECT_EQ(home()->pomul()->mc, ribbon);
  EXPECT_EQ(equipped().clothesId, Ribbon);
  tryOut(nullptr, StrawHat);
  answer("はい");
  EXPECT_EQ(player.number("equipments.clothesId"), StrawHat);
  picture("dressed");

  Ref<XSound> theme = RoomBgmLocator::bgm();
  tryOut("tabCd", MusicBox);
  see("変更しますか？");
  EXPECT_EQ(XSoundManager::currentBgm()->name(), "nami");
  answer("いいえ");
  EXPECT_EQ(XSoundManager::currentBgm(), theme);
  tryOut(nullptr, MusicBox);
  answer("はい");
  EXPECT_EQ(RoomBgmLocator::bgm()->name(), "nami");
  EXPECT_EQ(player.number("equipments.cdId"), MusicBox);
}

TEST_F(PreviewJourney, FurnitureIsShiftedInEitherSlot) {
  start();
  Ref<Loader> lowTable = room()->table;
  QPointF place(lowTable->x(), lowTable->y());
  tryOut("tabTable", BeachTable);
  tap("btnTableLeft");
  // The buttons for the other slot must not appear when the piece is tried as a table.
  EXPECT_FALSE(shows("btnObjLeft"));
  picture("table");
  answer("btnCancel");
  EXPECT_EQ(room()->table, lowTable);
  // Cancelling has to undo the shift too, not just bring back the table.
  EXPECT_EQ(QPointF(lowTable->x(), lowTable->y()), place);

  tryOut(nullptr, NoTable);
  answer("はい");
  EXPECT_EQ(player.number("equipments.tableId"), NoTable);

  player.change("{'kingPoint': 99999}");  // the other slot is a privilege
  // The last argument asks for the object slot; the other previews here pass false.
  MenuHelper::preview(*home(), Master::getItemInfoById(BeachTable), true);
  tap("btnObjRight");
  tap("btnObjRight");
  answer("btnOk");
  EXPECT_TRUE(room()->isPlacedTableAsObject);
  EXPECT_EQ(player.number("equipments.objId"), BeachTable);
  // Each tap to the right is one step, so two taps store 2.
  EXPECT_EQ(player.number("equipments.objX"), 2);
  EXPECT_EQ(player.number("equipments.tableId"), NoTable);
}

TEST_F(PreviewJourney, ADecoratedRoomIsChangedWhileTheCreatureWorks) {
  startAs("veteran", {.with = "{'items': '海の見えるかべ×1 ビーチテーブル×1 なみまのオルゴール×1',"
                              " 'hungry': 90, 'clean': 90}"});
  player.change("{'work': {'workInfoId': 1, 'endDate': '+30m'}}");
  // The job was written into the stored record, and the app finds it at the next start.
  restart();
  reach<WorkingScene>();
  tapUntil("ButtonGoRoom");
  tap("ButtonGoRoom");
  auto empty = reach<NoCharaRoomScene>();
  // The counterpart of answer for the empty room, where the free mode that rest waits for doesn't
  // come up.
  auto decide = [&](const char* button) {
    tap(button);
    until([&] { return bool(empty->currentMode().as<NoCharaMenuMode>()); });
    settle();
    EXPECT_TRUE(canTap("btnItem") && GlobalTab::instance().enable()) << button;
  };
  // A copy of the whole picture, because the wall's own pixels may be painted over by the next
  // change.
  auto wall = [&] { return empty->roomContainer()->wallAndFloor->pixels()->image()->copy(); };
  picture("away");
  QImage decorated = wall();
  int own = equipped().wallId;

  tryOut("tabWall", Seaside);
  see("変更しますか？");
  picture("away wall");
  decide("いいえ");
  EXPECT_TRUE(wall() == decorated);
  tryOut(nullptr, Seaside);
  decide("はい");
  EXPECT_EQ(player.number("equipments.wallId"), Seaside);
  picture("away changed");
  // Baked anew, the first wall has all its decorations on it.
  MenuHelper::preview(*empty, Master::getItemInfoById(own), false);
  decide("はい");
  EXPECT_TRUE(wall() == decorated);

  tryOut("tabTable", BeachTable);
  tap("btnTable");
  tap("btnTableLeft");
  picture("away table");
  decide("btnOk");
  EXPECT_EQ(player.number("equipments.tableId"), BeachTable);

  // The job ends under the question.
  tryOut("tabCd", MusicBox);
  see("変更しますか？");
  // The job lasts 30 minutes, so at 31 it is over while the question is still open. Saying no must
  // lead back to the same menu and to the room's music.
  skip(31min);
  decide("いいえ");
  EXPECT_EQ(XSoundManager::currentBgm(), RoomBgmLocator::bgm());
}

TEST_F(PreviewJourney, ItsButtonsKeepClearOfABanner) {
  start(/*ads=*/true);
  const AdBannerManager& banners = AdBannerManager::instance();
  // One piece for each kind of question, with a button that has to stay clear of the banner.
  for (auto [tab, itemId, button] : {std::tuple{"tabWall", Seaside, "いいえ"},
                                     {"tabClothes", StrawHat, "はい"},
                                     {"tabTable", BeachTable, "btnCancel"}}) {
    rest();
    tapAt({700, 560});  // the banner lies where the others tap
    see("btnBath");
    tryOut(tab, itemId);
    see(button);
    picture(QString::number(itemId));
    ASSERT_TRUE(banners.isShowBanner());
    constexpr double HalfButton = 30;
    // 30 is half a button's height. Under a banner that reaches down to 120, the middle has to lie
    // between 150 and 610 on a stage 640 high.
    EXPECT_GT(placeOf(button).y(), banners.adAreaSize()->bottom() + HalfButton) << button;
    EXPECT_LT(placeOf(button).y(), 640 - HalfButton) << button;
    if (button == QString("btnCancel")) {
      FixedBanner::put({0, 0, 960, 120});  // one may come later
      EXPECT_GT(placeOf(button).y(), 120 + HalfButton);
      // The touch area has to move along with the button, or a tap on its new place would miss it.
      EXPECT_EQ(TouchManager::areaAt(placeOf(button)), see<TmButton>(button)->getTouchArea());
    }
    tap(button);
  }
}

// Each failure names a different file or request, so they may pile up without being lifted in
// between.
TEST_F(PreviewJourney, WhatFailsIsToldAndChangesNothing) {
  start();
  standIn.fail(404, "seaside");
  tryOut(nullptr, Seaside);
  see("エラー");
  answer("OK");

  standIn.hang("straw_hat");
  tryOut("tabClothes", StrawHat);
  until(LoadingIcon::isShown);
  // The picture never arrives. After 20 seconds the waiting must have been given up with a message
  // to agree to.
  skip(20s);
  answer("OK");

  Ref<XSound> theme = XSoundManager::currentBgm();
  standIn.fail(404, "nami");
  tryOut("tabCd", MusicBox);
  see("「なみまのオルゴール」の\n読み込みに失敗しました。");
  picture("no music");
  answer("OK");
  EXPECT_EQ(XSoundManager::currentBgm(), theme);

  standIn.fail(500, "equip2");
  tryOut("tabTable", BeachTable);
  tap("btnTableLeft");
  tap("btnOk");
  see("「ビーチテーブル」のもようがえに失敗しました。");
  answer("OK");
  // The shift was tried before the request failed, so both the table and its position have to be
  // back.
  EXPECT_EQ(equipped().tableId, LowTable);
  EXPECT_EQ(equipped().tableX, 0);
}

TEST_F(PreviewJourney, ALateAnswerIsAboutItsOwnPieceAlone) {
  start();
  // Slow and failing at once: the refusal of the wall arrives three seconds later, when the hat is
  // already on trial.
  standIn.slow(3, "equip2");
  standIn.fail(500, "equip2");
  tryOut("tabWall", Seaside);
  answer("はい");
  tryOut("tabClothes", StrawHat);
  see("もようがえに失敗しました");
  // From here on requests succeed, so the hat can be stored although the wall was not.
  standIn.behave();
  tap("OK");
  answer("はい");
  EXPECT_EQ(equipped().wallId, Cream) << "it came back with the hat";
  EXPECT_EQ(equipped().clothesId, StrawHat);

  standIn.slow(100, "equip2");  // longer than the connection waits
  tryOut("tabWall", Seaside);
  answer("はい");
  standIn.behave();
  tryOut("tabClothes", Ribbon);
  answer("はい");
  seeNo("もようがえに失敗しました", 70s);
  // The wall's own request never got its answer in time, but the ribbon's went through after it.
  // The wall stays, and its late failure is not told.
  EXPECT_EQ(equipped().wallId, Seaside);
}

}  // namespace
