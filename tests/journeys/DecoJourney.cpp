/*
 * Arranges the room in the editor and compares three states of it: what the editor shows, what the
 * player has at home, and what is kept in slots on the server. edited() and atHome() turn a layout
 * into JSON, so that whole layouts are compared at once. choose(), add() and equip() lead through
 * the item lists, and editor() waits until the editor is in front again. Changes stay in the
 * editor until btnComplete is tapped; leaving another way must restore the old room and music.
 * Further tests let pictures, music and saving fail, and follow the guide for beginners.
 */
#include <QJsonArray>

#include "helper/system/ReinitializeHelper.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/deco/LayoutDecoItemLoadingScene.h"
#include "scenes/deco/lists/SelectDecoItemScene.h"
#include "scenes/development/DevelopmentTools.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "support/Album.h"
#include "support/Detour.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "util/TransitSceneUtil.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

const Detour toEditor("editor", [] { TransitSceneUtil::transitLayoutDecoItemScene(); });

struct DecoJourney : Journey {
  // The wait is long because a loading scene comes before the editor. The scene is fetched anew at
  // each call, as a restart or a second visit replaces it.
  Ref<AdvanceLayoutDecoItemScene> editor() { return reach<AdvanceLayoutDecoItemScene>(60s); }
  void openEditor() {
    reach<MyRoomScene>();
    tapUntil("btnBath");
    tap("btnDeco");
    editor();
    settle();
  }
  /// In the list that is open, under that tab.
  void choose(const char* tab, const QString& name, Line line = Line::current()) {
    tap(tab, line);
    tap(cellIn(*this, name), line);
  }
  // Returns with the new piece still being placed, since btnKettei isn't tapped. A second add()
  // thus begins while the first piece is unconfirmed.
  void add(const char* tab, const QString& name, Line line = Line::current()) {
    tap("btnAdd", line);
    choose(tab, name, line);
    tap("btnChange", line);
    editor();
    settle();
  }
  // Unlike add(), this doesn't wait for the editor, because some callers expect an alert or a
  // further choice first. A test that goes on to look at the room has to call editor() and
  // settle() itself.
  void equip(const char* tab, const QString& name, Line line = Line::current()) {
    tap("btnKagu", line);
    choose(tab, name, line);
    tap("btnChange", line);
  }
  Ref<DecoItemSprite> selected() { return editor()->selectedItemSprite(); }
  /// The names in a layer, from the back.
  static QString namesIn(const Ref<DecoItemSpriteContainer>& layer) {
    QStringList names;
    for (const auto& piece : layer->sprites()) names << piece->itemInfo->name;
    return names.join(" ");
  }
  Ref<ItemInfo> info(const QString& name) { return Master::getItemInfoById(player.itemId(name)); }
  QString pictureOf(const QString& name) {
    // Small pieces and furniture keep their picture in different types. The cast gives null for
    // furniture, which is then read as equipment.
    auto deco = info(name).as<ItemInfoDeco>();
    return deco ? deco->swfPath() : info(name).as<ItemInfoEquipment>()->swfPath();
  }
  // Built from the pieces now in the room, so it includes what hasn't been saved.
  QJsonValue edited() { return Json::write(editor()->decoRoom()->createDecoLayout()); }
  static QJsonValue atHome() { return Json::write(UserData::viewer()->decoLayout); }
};

TEST_F(DecoJourney, ArrangesTheRoomAndFindsItSoAtHome) {
  startAs("veteran", {.with = "{'items': 'ひつじのラグ×1'}"});
  openEditor();
  Ref<DecoLayoutRoomContainer> room = editor()->decoRoom();
  picture("choosing");

  tap("btnAdd");
  choose("tabSmallObj", "テディベア");
  EXPECT_EQ(textOf("labelPlacedNum"), "こもの配置数");
  tap("btnChange");
  see("持っているアイテムは、すべて部屋に配置しています。");
  tap("OK");
  choose("tabSmallObj", "きのこのランプ");
  see("1/2");
  picture("list");
  tap("btnChange");
  see("この位置に決定");
  settle();
  Ref<DecoItemSprite> lamp = selected();
  // A piece is positioned by its corner, so the centre is worked out from its size. The lamp is
  // read at each call, which lets the same lambda serve after every move.
  auto middle = [&] {
    return QPointF(lamp->x() + lamp->itemWidth() / 2, lamp->y() + lamp->itemHeight() / 2);
  };
  EXPECT_NEAR(middle().x(), 248.19375, 1e-3);
  EXPECT_NEAR(middle().y(), 173, 1e-3);

  // The piece keeps to the finger, also before that is lifted.
  driver.press({420, 300});
  driver.moveTo({346, 519});
  EXPECT_EQ(middle().toPoint(), QPoint(200, 300));
  driver.release();
  tap("btnInvert");
  EXPECT_TRUE(lamp->isInverted());
  tap("btnBehindTable");
  // The centre stood at 300, so changing the layer has lifted the lamp by itself: its lower edge
  // now lies at 284, the lowest that this layer allows.
  EXPECT_EQ(lamp->y() + lamp->itemHeight(), 284);
  EXPECT_EQ(namesIn(room->smallObjBehindTableContainer), "さぼてん きのこのランプ");
  see("これより下には動かせません");
  glimpse("too low");
  seeNo("これより下には動かせません", 2.2s);
  tap("btnFrontTable");
  EXPECT_EQ(room->smallObjFrontTableContainer->sprites().front(), lamp);
  tap("btnBehindTable");
  tap("btnMove");
  // Each tap moves the piece by one: two to the left take the centre from 200 to 198, and one up
  // takes the lower edge from 284 to 283.
  for (const char* step : {"左へ", "左へ", "上へ"}) tap(step);
  EXPECT_EQ(middle().toPoint().x(), 198);
  EXPECT_EQ(lamp->y() + lamp->itemHeight(), 283);
  picture("nudging");
  tap("btnOrder");
  tap("btnMostBehind");
  EXPECT_EQ(namesIn(room->smallObjBehindTableContainer), "きのこのランプ さぼてん");
  picture("stacking");

  // A second piece while the first is being placed: all controls follow it.
  add("tabSmallObj", "ひつじのラグ");
  // The rug enters its layer at the back, whereas the lamp was put in front of the cactus.
  EXPECT_EQ(namesIn(room->smallObjBehindObjContainer), "ひつじのラグ さぼてん");
  // The lamp was inverted and the rug is not, so the button has to show the state of the new
  // piece.
  EXPECT_FALSE(see<TabButton>("btnInvert")->isActive());
  EXPECT_FALSE(shows("btnKagu") || shows("btnFrontTable") || lamp->isSelected());
  see("alertTextOverfloor");
  tapAt({560, 500});
  tap("btnSelect");
  picture("rug");
  tap("後ろのアイテム");
  EXPECT_EQ(selected()->itemInfo->name, "まるいでんき");
  EXPECT_FALSE(shows("alertTextOverfloor"));
  tap("btnVisible");
  tap("btnCeiling");
  tap("btnOverwall");
  EXPECT_TRUE(room->ceilingContainer->visible());
  EXPECT_FALSE(room->overWallContainer->visible());
  picture("layers");
  tap("btnVisible");
  tap("btnRemove");
  EXPECT_EQ(namesIn(room->ceilingContainer), "");

  equip("tabWall", "海の見えるかべ");
  equip("tabFloor", "すなはまのゆか");
  equip("tabCd", "なみまのオルゴール");
  equip("tabTable", "こたつ");
  tap("btnObject");
  see("btnObjRight");
  // The こたつ can be the table or the object. Choosing btnObject applies it at once, before any OK,
  // and cancelling brings the hammock back; it is therefore equipped again below, as the table.
  EXPECT_EQ(editor()->editingEquipments.objId, player.itemId("こたつ"));
  tap("キャンセル");
  until([&] { return editor()->editingEquipments.objId == player.itemId("ハンモック"); });
  // The object that has returned must also be at its old depth, directly beneath the small pieces
  // behind the table.
  EXPECT_EQ(room->indexOf(room->bitmappedObj().get()) + 1,
            room->indexOf(room->smallObjBehindTableContainer.get()));
  equip("tabTable", "こたつ");
  tap("btnTable");
  see("btnTableLeft");
  settle();
  // The table begins at its right limit, so it can go only to the left.
  EXPECT_FALSE(shows("btnObjLeft") || canTap("btnTableRight"));
  // Holding the button repeats the step, here long enough to reach the left limit. The single tap
  // to the right then leaves the table one step from it.
  driver.press(placeOf("btnTableLeft"));
  pass(7s);
  driver.release();
  tap("btnTableRight");
  tap("btnOk");
  tap("btnMoveTable");
  tap("btnObjRight");
  picture("furniture");
  tap("btnOk");
  tap("btnOpacity");
  tap("btnPlus");
  EXPECT_NEAR(room->bitmappedTable()->alpha(), 0.7, 1e-6);
  picture("opacity");

  tap("btnMoveTable");
  tap("btnObjRight");  // it stays there without an OK
  // Taken before btnComplete, because the editor is gone afterwards. The restart below makes the
  // app fetch its data again, so the comparison shows what was really saved.
  QJsonValue arranged = edited();
  tap("btnComplete");
  reach<MyRoomScene>();
  picture("home");
  restart();
  EXPECT_EQ(atHome(), arranged);
  EXPECT_EQ(UserData::viewer()->decoLayout.overWallPlacements.size(), 2);  // hidden, not removed
  const Equipments& worn = UserData::viewer()->equipments;
  EXPECT_EQ((QStringList{worn.table()->name, worn.obj()->name}).join(" "), "こたつ ハンモック");
  // The object's 2 comes from two taps on btnObjRight, one confirmed with OK and one not.
  EXPECT_EQ(QPoint(worn.tableX, worn.objX), QPoint(-124, 2));
  EXPECT_EQ(worn.wallId, player.itemId("海の見えるかべ"));
  EXPECT_EQ(worn.floorId, player.itemId("すなはまのゆか"));
  EXPECT_EQ(worn.cdId, player.itemId("なみまのオルゴール"));
  // The opacity is kept as a whole percentage: 0.7 in the room is 70 here.
  EXPECT_EQ(ClientConfig::instance().objAndTableOpacityWhenLayoutDeco, 70);
}

TEST_F(DecoJourney, KeepsARoomInASlotAndBringsItBack) {
  startAs("veteran");
  QJsonValue before = atHome();
  int clothes = UserData::viewer()->equipments.clothesId;
  openEditor();
  tap("btnSaveAndLoad");
  picture("saved layouts");
  tap("btnSave");
  tap("slot2");
  picture("slots to save in");
  tap("btnSave");
  see("現在のお部屋のレイアウトを、データ3に保存しますか？");
  settle();
  tap("btnNext");
  see("名前を入力してください");
  tap("OK");
  tap("stfName");
  // Eleven characters, one more than allowed.
  type("あいうえおかきくけこさ\n");
  tap("btnNext");
  see("10文字以内で名前を入力してください");
  tap("OK");
  tap("stfName");
  // Exactly ten characters, so it is accepted. The tag and the %1 must come out as they were
  // typed, neither read as markup nor filled in.
  type("もりのへや<b>%1\n");
  picture("saving");
  tap("btnNext");
  see("現在のレイアウトをデータ3に保存しました。");
  tap("OK");
  see("titleSave");
  EXPECT_EQ(textOf("slot2"), "もりのへや<b>%1 データ3");
  tap("closeBtn");

  auto restore = [&](const char* slot) {
    tap("btnLoad");
    tap(slot);
    picture("slots to restore");
    tap("btnLoad");
    picture("restoring");
    tap("btnNext");
  };
  restore("slot1");
  EXPECT_EQ(editor()->editingEquipments.tableId, player.itemId("こたつ"));
  // A slot brings back the furniture but leaves the clothes as they are.
  EXPECT_EQ(editor()->editingEquipments.clothesId, clothes);
  tap("btnComplete");
  reach<MyRoomScene>();
  // Restoring changes only the editor; the room at home follows with btnComplete.
  EXPECT_NE(atHome(), before);

  restart();
  openEditor();
  tap("btnSaveAndLoad");
  restore("slot2");
  EXPECT_EQ(edited(), before);

  tap("btnSaveAndLoad");
  // Only the app's own copy of the data is changed, which is enough for the restoring to be
  // refused.
  UserData::viewer()->getItem(player.itemId("海の見えるかべ"))->num = 0;
  restore("slot0");
  see("海の見えるかべが1個、不足しています。");
  tap("OK");
  tap("closeBtn");
  tap("btnDelete");
  see("データ1『うみのへや』を削除しますか？");
  tap("はい");
  seeNo("うみのへや");
  EXPECT_FALSE(canTap("btnLoad") || canTap("btnDelete"));
  // The deleted slot stays in the list as null, so the slots after it keep their numbers.
  EXPECT_TRUE(player.call("tamvelo/deco getLayouts", "[-1]")["layouts"][0].isNull());

  // A new start forgets the slots, which another device may have changed.
  player.call("tamvelo/deco deleteLayout", "[false, -1, 1]");
  ReinitializeHelper::restart();
  see("btnStartApp");
  passTitle();
  openEditor();
  tap("btnSaveAndLoad");
  tap("btnLoad");
  EXPECT_EQ(textOf("slot1"), "なし データ2");
}

TEST_F(DecoJourney, PutsThingsAwayAndLeavesWithoutSaving) {
  startAs("veteran", {.with = "{'level': 60}"});
  QJsonValue before = atHome();
  QString music = RoomBgmLocator::bgm()->name();
  openEditor();
  Ref<DecoLayoutRoomContainer> room = editor()->decoRoom();

  tap("btnAdd");
  choose("tabMaterial", "かいがら");
  see("DECOかいがら");
  picture("materials");
  tap("btnChange");
  // A material isn't placed bare: after the choice a case has to be picked, and the placement
  // carries its id.
  tap("case50001");
  see("この位置に決定");
  EXPECT_GT(selected()->toPlacement().caseId, 0);
  Ref<DecoItemSprite> shell = selected();
  settle();
  tapAt({650, 440});
  tap("btnKettei");
  see("btnKagu");
  settle();
  tapAt({650, 440});
  EXPECT_EQ(selected(), shell) << "it is touched where it was put";
  tap("btnKettei");

  // Touch areas follow the room when it is panned, and a touch selects without moving.
  if (ScreenResolutionUtil::enableScroll()) {
    tap("btnScroll");
    for (int i = 0; i < 10; ++i) tap("btnRight");
    picture("panning");
    tap("とじる");
  }
  settle();
  Ref<DecoItemSprite> cactus = room->smallObjBehindTableContainer->sprites().front();
  tap(cactus);
  settle();
  EXPECT_EQ(selected(), cactus);
  EXPECT_EQ(cactus->x(), 165);
  driver.resize({1200, 640});
  tap("btnOrder");
  tap("closeButton");  // an open balloon leaves it free
  // The resize changes how far to the left the room may lie, and a position left over from panning
  // has to be drawn back within the new limit.
  EXPECT_GE(room->x(), ScreenResolutionUtil::minRoomX());
  picture("folded");
  see("openButton");

  tap("btnLayoutedList");
  choose("tabSmallObj", "さぼてん");
  picture("placed");
  tap("btnRemove");
  see("さぼてんを部屋から片付けました");
  tap("closeBtn");
  see("btnKagu");
  EXPECT_FALSE(selected() || shows("openButton"));
  EXPECT_EQ(room->getPlacedNum(*info("さぼてん")), 0);

  equip("tabCd", "なみまのオルゴール");
  // The new music is heard while still editing. It comes after loading, hence the wait, and it has
  // to give way to the old music when the editor is left without saving.
  until([&] { return RoomBgmLocator::bgm()->name() != music; });
  tap("btnClear");
  tap("はい");
  until([&] { return room->createDecoLayout().getPlacedTotalNum() == 0; });
  tap("btnClose");
  tap("はい");
  reach<MyRoomScene>();
  EXPECT_EQ(atHome(), before);
  EXPECT_EQ(RoomBgmLocator::bgm()->name(), music);
  EXPECT_FALSE(Director::disableGlobalTab());
}

TEST_F(DecoJourney, LosesNothingWhenPicturesAndSavingFail) {
  startAs("veteran", {.with = "{'items': 'ひつじのラグ×1'}"});
  openEditor();
  // A copy, so that later changes in the editor don't reach it.
  Equipments before = editor()->editingEquipments;
  for (auto [tab, name] : {std::pair("tabWall", "海の見えるかべ"), {"tabTable", "こたつ"}}) {
    standIn.fail(404, pictureOf(name));
    equip(tab, name);
    // The こたつ fits two places and asks which one is meant. The QString makes this a comparison of
    // texts; two plain pointers would be compared by address.
    if (tab == QString("tabTable")) tap("btnTable");
    see("アイテムの読み込みに失敗しました。");
    tap("OK");
  }
  EXPECT_EQ(Json::write(editor()->editingEquipments), Json::write(before));

  standIn.fail(404, pictureOf("ひつじのラグ"));
  add("tabSmallObj", "さぼてん");
  add("tabSmallObj", "ひつじのラグ");
  tap("OK");
  seeNo("btnKettei");

  // A wall that comes after the player has chosen another one.
  standIn.behave();
  standIn.slow(25, pictureOf("海の見えるかべ"));
  equip("tabWall", "海の見えるかべ");
  equip("tabWall", "森のかべ");
  editor();
  settle();
  // This bitmap shows the second wall. When the slow picture of the first arrives during the skip,
  // it has to be dropped, so the very same bitmap must remain.
  Ref<Bitmap> background = editor()->decoRoom()->wallAndFloor;
  skip(20s);
  settle();
  EXPECT_EQ(editor()->decoRoom()->wallAndFloor, background);

  player.change("{'items': 'さぼてん×1'}");
  tap("btnComplete");
  // Three cacti are placed, two from the start and one added above, but the player now has one: 3
  // - 1 = 2 are missing.
  see("さぼてんが2個たりません。");
  tap("OK");
  player.change("{'items': 'さぼてん×3'}");
  standIn.behave();
  standIn.slow(40, "deco updateLayout");
  tap("btnComplete");
  see("まだお返事を待っています");
  reach<MyRoomScene>(70s);
  // The slow answer makes the app wait and ask again, yet the server must not have carried out a
  // call twice.
  EXPECT_EQ(standIn.doneTwice(), QStringList());
}

TEST_F(DecoJourney, OpensASavedLayoutWithoutAPictureThatStaysBroken) {
  startAs("veteran", {.with = "{'items': 'ひつじのラグ×1'}"});
  DecoLayout layout;
  layout.smallObjBehindObjPlacements = {{player.itemId("ひつじのラグ"), 100, 250}};
  // Opens the layout directly and confirms as many alerts as the case is expected to bring.
  auto openAndFail = [&](int alerts) {
    TransitSceneUtil::transitLayoutDecoItemScene(UserData::viewer()->equipments, layout);
    for (int i = 0; i < alerts; ++i) tap("OK");
  };

  standIn.drop(pictureOf("ひつじのラグ"));
  // Without any answer the third alert leads back home. With the 404 below two are enough, and the
  // editor opens without the picture.
  openAndFail(3);
  reach<MyRoomScene>();

  standIn.fail(404, pictureOf("ひつじのラグ"));
  openAndFail(2);
  // The rug can't be shown but is still part of the layout, so editing doesn't silently lose it.
  // Keeping such a room in a slot is refused.
  EXPECT_EQ(edited(), Json::write(layout));

  tap("btnSaveAndLoad");
  tap("btnSave");
  tap("slot0");
  tap("btnSave");
  see("データ1に上書き保存しますか？");
  settle();
  tap("btnNext");
  see("保存できません");
}

TEST_F(DecoJourney, ThePlacedListLosesAPageThatHasBecomeEmpty) {
  startAs("veteran");
  DecoLayout layout;
  // Sixteen pieces fill a page of 15 and begin a second. With one removed, the rest fit into cell0
  // to cell14, and the arrow has no second page to turn to.
  for (int i = 0; i < 16; ++i) layout.smallObjFrontPlacements.push_back({13000 + i, 25 * i, 250});
  TransitSceneUtil::transitLayoutDecoItemScene({}, layout);
  tap("btnLayoutedList");
  see("1 / 2");
  tap("cell0");
  tap("btnRemove");
  tap("cursorRight");
  see("1 / 1");
  see("cell14");
}

TEST_F(DecoJourney, SearchesAndBearsWithMusicAndSlotsThatFail) {
  startAs("veteran");
  QString music = RoomBgmLocator::bgm()->name();
  openEditor();
  // A tap beside the controls hides them and the next one brings them back, which equip() needs
  // for btnKagu.
  tapAt({20, 630});
  seeNo("btnKagu");
  settle();
  pass(0.4s);
  tapAt({20, 630});

  standIn.fail(404, info("なみまのオルゴール").as<ItemInfoCd>()->mp3);
  equip("tabCd", "なみまのオルゴール");
  editor();
  settle();
  EXPECT_EQ(RoomBgmLocator::bgm()->name(), music);

  standIn.fail(500, "deco getLayouts");
  tap("btnSaveAndLoad");
  tap("btnSave");
  see("データの取得に失敗しました");
  standIn.behave();
  tap("OK");
  tap("btnSave");
  tap("slot0");
  tap("btnSave");
  see("データ1に上書き保存しますか？");
  settle();
  standIn.drop("deco uploadLayout");
  tap("btnNext");
  tap("OK");
  standIn.behave();
  // The dialog stays open after the failed upload, so the same button tries again.
  tap("btnNext");
  see("データ1に保存しました。");
  tap("OK");
  see("titleSave");
  tap("closeBtn");
  see("btnLoad");
  tap("closeBtn");

  player.call("tamvelo/deco deleteLayout", "[false, -1, 0]");
  player.change("{'kingPoint': 50}");  // there is room for one more
  standIn.fail(500, "deco getLayouts");
  tap("btnSaveAndLoad");
  see("btnSave");
  settle();
  standIn.behave();
  tap("btnSave");
  see("slot3");
  tap("slot0");
  tap("btnSave");
  // The question doesn't speak of overwriting, because the slot was emptied on the server. The
  // slots must therefore have been fetched again after the failed try.
  see("データ1に保存しますか？");
  // Closing goes back one page at a time, and each is recognised by something it shows before its
  // button is tapped.
  for (const char* page : {"btnNext", "titleSave", "btnLoad"}) {
    see(page);
    tap("closeBtn");
  }

  tap("btnAdd");
  tap("tabSearch");
  tap("inputText");
  type("さぼてん\n");
  tap("cell0");
  picture("found");
  tap("btnChange");
  see("この位置に決定");
  EXPECT_EQ(selected()->itemInfo->name, "さぼてん");
}

TEST_F(DecoJourney, OnlyDevelopersTuneTheCatalogueWithKeys) {
  startAs("veteran");
  auto shiftByKey = [&] {
    TransitSceneUtil::transitLayoutDecoItemScene();
    // Waiting for the loading scene first makes sure that editor() finds the new editor and not
    // the one from the call before.
    reach<LayoutDecoItemLoadingScene>();
    tap(editor()->decoRoom()->ceilingContainer->sprites().front());
    int before = selected()->itemInfoDeco()->offsetX;
    driver.key(Qt::Key_D);
    // A difference, because a changed offset stays in the item's info and the next call starts
    // from there.
    return selected()->itemInfoDeco()->offsetX - before;
  };
  EXPECT_EQ(shiftByKey(), 0);
  DevelopmentTools::install();
  EXPECT_EQ(shiftByKey(), 1);
  tap("btnKettei");
  tap("btnMoveTable");
  see("btnTableLeft");
  auto object = editor()->editingEquipments.obj().as<ItemInfoFurniture>();
  int before = object->offsetX;
  driver.key(Qt::Key_Right);
  EXPECT_EQ(object->offsetX - before, 1);
}

TEST_F(DecoJourney, TheJellyfishGuidesToTheFirstPiece) {
  startAs("veteran");
  for (int step :
       {FlagId::DECO_TUTORIAL_DONE_LAYOUT_DECO, FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END}) {
    // The veteran has the guide behind them, so its steps are opened again.
    UserData::viewer()->flags.set(step, false);
  }
  openEditor();
  see("まずは倉庫から");
  EXPECT_FALSE(canTap("btnAdd") || shows("btnKagu"));
  picture("guide");
  // The finger has to stay with the button it points to, so their distance must be the same on a
  // wider screen.
  auto gap = [&] { return placeOf("btnAdd").x() - see("finger")->toStage({}).x(); };
  double before = gap();
  driver.resize({1408, 640});
  EXPECT_EQ(gap(), before);
  driver.resize(Album::screen());
  // A touch away from what the guide points to must not bring it out of step; this is tried again
  // at later steps.
  tapAt({400, 400});
  tap("btnAdd");
  see("finger");
  choose("tabSmallObj", "さぼてん");
  picture("guide in the list");
  tap("btnChange");
  see("部屋にアイテムが置かれたね。");
  tapUntil("位置を確定させるんだよ");
  picture("guide to placing");
  tapAt({400, 400});
  tap("btnKettei");
  see("それじゃあ「完了ボタン」を押してよ。");
  picture("guide to the end");
  settle();
  tapAt({400, 400});
  tap("btnClear");
  tap("はい");
  // Clearing the room takes away the piece that the guide has led to, so it begins again from its
  // first step.
  see("まずは倉庫から");

  // Replaced half-way, it leaves no dead buttons behind.
  TransitSceneUtil::transitMyRoomScene();
  reach<MyRoomScene>();
  tapUntil("btnBath");
  EXPECT_TRUE(TouchManager::enableTouchArea());
}

}  // namespace
