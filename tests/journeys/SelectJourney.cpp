/*
 * Plays a player's taps through the item pickers and lists: care goods, event items, presents,
 * equipment, searches and the wish list. A test starts a prepared account with startAs, pushes a
 * scene through SelectJourney::open, works it by the names of cells and buttons, and compares what
 * is shown. What a picker pops goes through a callback into `popped`, where closeBy waits for it.
 * Changes made on `player` are followed by restart, while those on UserData::viewer() act on the
 * running client at once.
 */
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/MakeItemScene.h"
#include "scenes/select/SelectEventItemScene.h"
#include "scenes/select/SelectItemScene.h"
#include "scenes/select/SelectPresentGiftItemScene.h"
#include "scenes/select/care/SelectBathScene.h"
#include "scenes/select/care/SelectFoodScene.h"
#include "scenes/select/care/SelectFushigiScene.h"
#include "scenes/select/search/ColorListScene.h"
#include "scenes/select/search/SeriesListScene.h"
#include "support/Detour.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "ui/image/LoaderWrapperPool.h"
#include "zel/core/Director.h"

namespace {

const Detour toEquipmentPicker("equipment", [] { Director::pushScene(make<SelectItemScene>()); });
const Detour toItemList("item list", [] {
  Director::pushScene(make<CommonShowItemScene>(
      Master::itemInfoManager()->findItemInfoBySeries("おかしの国"), "おかしの国"));
});

struct SelectJourney : Journey {
  /// What it pops is in `popped`: names of items, "-" for null, and "other" for a flag that is on.
  template <class T, class... Arguments>
  Ref<T> open(Arguments... arguments) {
    // A confirmed こたつ with a flag that is on gives "こたつ other"; a flag that is off adds nothing,
    // and a lone null gives "-". Whatever isn't a flag is read as an ItemInfo, so a scene that
    // pops another type doesn't fit here.
    auto note = [this](const ValueList& values) {
      QStringList words;
      for (const Value& value : values) {
        if (!value.isFlag()) words << (value ? value.toObject<ItemInfo>()->name : "-");
        if (value.isFlag() && value.toFlag()) words << "other";
      }
      popped = words.join(" ");
    };
    // The screen comes to rest first, and `popped` is emptied before the push, so that closeBy
    // can't hand back the result of an earlier scene.
    settle();
    popped.reset();
    Director::pushScene(make<T>(arguments...), {}, {ear.get(), note});
    return reach<T>();
  }
  // Waits for the callback, as the pop may finish later than the tap. It suits only scenes pushed
  // by open: for others `popped` could still hold an old value and be returned at once.
  QString closeBy(const char* button) {
    tap(button);
    until([this] { return popped.has_value(); });
    return *popped;
  }
  /// The names in the cells of this page.
  QString cells() { return cellsIn(*this); }
  void choose(const QString& name) { tap(cellIn(*this, name)); }
  // Leaves the picker open with the alert dismissed, so several refusals can follow one another in
  // the same scene.
  void refused(const QString& name, const QString& why) {
    choose(name);
    tap("btnChange");
    see(why);
    tap("OK");
  }
  // The newline at the end submits the text; the searches below start without another button.
  void typeInto(const char* field, const QString& text) {
    tap(field);
    type(text + "\n");
  }
  /// One of each of the ids from `first` to `last`.
  void own(int first, int last) {
    // The ids must all exist, since each one found is dereferenced. own(1, 15) writes fifteen
    // entries of the form name×1, separated by spaces.
    QStringList items;
    for (int id = first; id <= last; ++id) items << Master::getItemInfoById(id)->name + "×1";
    player.change("{'items': '" + items.join(" ") + "'}");
    restart();
  }

  Ref<Object> ear = make<Object>();
  // Without a value from open until the scene pops. A picker closed with no choice still sets it,
  // to "-".
  std::optional<QString> popped;
};

TEST_F(SelectJourney, ChoosesFoodABathAndWonderGoods) {
  startAs("veteran",
          {.with = "{'happyFlowerExpire': '+2h', 'items': 'たんしゅくチケット×1'}"});
  own(1, 15);
  open<SelectFoodScene>();
  EXPECT_EQ(textOf("tfPage") + ", " + textOf("tfMeterFood"), "1 / 2, 30 / 100");
  EXPECT_FALSE(shows("btnChange"));
  choose("おにぎり");
  EXPECT_EQ(textOf("tfHappy") + textOf("tfHungry"), "+15+40");  // tripled by the flower
  choose("ドーナツ");
  EXPECT_EQ(textOf("tfHappy"), "+50");
  see("tfAlertHappyFlower");
  picture("food");
  tap("cursorLeft");
  EXPECT_EQ(cells(), "おほしさまゼリー");
  tap("cursorRight");
  choose("きのみ");
  EXPECT_EQ(textOf("tfNum"), "ー");
  EXPECT_EQ(closeBy("btnChange"), "きのみ");

  open<SelectBathScene>();
  EXPECT_FALSE(canTap("cursorRight"));
  choose("おんせんのもと");
  EXPECT_EQ(textOf("tfNum"), "4");
  picture("bath");
  // The item was selected but not confirmed, so the scene pops null.
  EXPECT_EQ(closeBy("closeBtn"), "-");

  open<SelectFushigiScene>();
  refused("シャッフルチケット", "ショップで使用することができます");
  refused("ハッピーフラワー", "既にハッピーフラワーの効果中です。");
  refused("たんしゅくチケット", "ここでは使うことができません");
  choose("友情バッジ");
  see("tfAlert");
  picture("wonders");
  // What he gets while the shop covers the list is in it when he comes back.
  tap("btnGoVipShop");
  // The shop must really cover the list before the item is added, or the test wouldn't show that
  // the list is renewed on return.
  seeNo("btnGoVipShop");
  UserData::viewer()->getOrCreateItem(20005)->num = 1;
  Director::popScene();
  refused("プチ友情バッジ", "バイト画面で使うことができます");
  choose("ゲンキウォーター");
  EXPECT_EQ(closeBy("btnChange"), "ゲンキウォーター");
}

TEST_F(SelectJourney, LooksAtEventItemsAndPresents) {
  startAs("veteran", {.with = "{'items': 'くもの糸でんわ×2 きんのベル×1'}"});
  open<SelectEventItemScene>();
  // The order is the picker's own: the account names the bell second, and it is shown first.
  EXPECT_EQ(cells(), "きんのベル くもの糸でんわ");
  choose("くもの糸でんわ");
  EXPECT_EQ(textOf("tfNum"), "2");
  picture("event items");
  tap("btnHint");
  see("部屋には置けない特殊なアイテムです");
  tap("OK");
  closeBy("closeBtn");

  open<SelectPresentGiftItemScene>();
  see("text_present_blank");
  EXPECT_EQ(textOf("tfPage"), "");
  picture("no presents");
  closeBy("closeBtn");
  player.change("{'items': 'プレゼントのドーナツ×1 プレゼントの花びら×2'}");
  restart();
  open<SelectPresentGiftItemScene>();
  choose("プレゼントのドーナツ");
  EXPECT_EQ(textOf("tfGiftMyNum"), "5");
  EXPECT_FALSE(shows("btnMakableItem") || shows("text_present_blank"));
  choose("プレゼントの花びら");
  picture("presents");
  tap("btnMakableItem");
  reach<MakeItemScene>();
}

TEST_F(SelectJourney, TheNextPageIsMadeReadyFromTheDeviceAlone) {
  startAs("veteran");
  own(1001, 1024);
  auto picker = open<SelectItemScene>();
  // Looks up the icon of the last item, which lies on the second page; null means that no loader
  // has been made for it. `picker` is captured by reference, so after the second opening this asks
  // the new picker's pool.
  auto lastIcon = [&] {
    int id = elementAs<Item>(picker->datas().back())->itemInfoId;
    return picker->itemIconLoaderPool()->get(QString::number(id));
  };
  tap("tabClothes");
  pass(1s);
  EXPECT_FALSE(lastIcon());
  // Visiting the second page once brings its icons onto the device. Turning back matters too,
  // because the picker remembers its page and the next opening has to start on the first.
  tap("cursorRight");
  pass(1s);
  tap("cursorLeft");
  closeBy("closeBtn");

  picker = open<SelectItemScene>();
  pass(1s);
  EXPECT_EQ(textOf("tfPage"), "1 / 2");
  Ref<LoaderWrapper> ready = lastIcon();
  ASSERT_TRUE(ready && ready->isComplete());
  tap("cursorRight");
  // The very loader that was ready before the turn is shown, not a second one.
  EXPECT_TRUE(ready->isOnStage());
}

TEST_F(SelectJourney, TheEquipmentPickerRemembersTabPageAndSort) {
  startAs("veteran", {.date = "2025-07-20 12:00"});  // the yukata is in season
  own(1001, 1024);
  open<SelectItemScene>();
  EXPECT_EQ(cells(), "クリーム色のかべ 海の見えるかべ 森のかべ");
  tap("tabClothes");
  EXPECT_TRUE(cells().startsWith("はなもようのゆかた いつものすがた むぎわらぼうし"))
      << cells().toStdString();
  choose("どんぐりぼうし");
  see("あなたのレベル 40");
  picture("clothes");
  tap("cursorRight");
  EXPECT_EQ(closeBy("btnChange"), "どんぐりぼうし");

  open<SelectItemScene>();
  EXPECT_EQ(textOf("tfPage"), "2 / 2");
  tap("btnSort");
  // After this toggle the seasonal yukata no longer leads the list.
  tap("checkEventItem");
  picture("sorts");
  tap("btnClose");
  EXPECT_TRUE(cells().startsWith("いつものすがた むぎわらぼうし")) << cells().toStdString();
  tap("btnSort");
  tap("発売日が新しい");
  EXPECT_TRUE(cells().startsWith("かぼちゃパンツ しろいおばけシーツ")) << cells().toStdString();

  // The chosen sort outlives a restart and holds for the walls as well, which now stand in the
  // reverse of their first order.
  restart();
  open<SelectItemScene>();
  tap("tabWall");
  EXPECT_EQ(textOf("btnSort"), "発売日が新しい");
  EXPECT_EQ(cells(), "森のかべ 海の見えるかべ クリーム色のかべ");
  EXPECT_EQ(closeBy("closeBtn"), "-");
  // Adds nothing to its base but a type of its own, which is enough to get a sort apart from the
  // one remembered for SelectItemScene.
  struct EditorsPicker : SelectItemScene {};
  open<EditorsPicker>();
  EXPECT_EQ(textOf("btnSort"), "発売日が古い");
}

TEST_F(SelectJourney, SomePiecesAreRefusedAndATableMayTakeEitherPlace) {
  startAs("veteran", {.with = "{'items': 'かんたんパーティーのかべ×1 テーブルなし×1'}"});
  open<SelectItemScene>(/*disableClothes=*/true);
  refused("かんたんパーティーのかべ", "パーティールームにのみ配置できます。");
  tap("tabClothes");
  refused("むぎわらぼうし", "きなこが部屋にいない時は");
  tap("tabObj");
  UserData::viewer()->level = 2;
  refused("ハンモック", "レベルがたりません");
  // The level goes back up so that it can't be the reason for the next refusal.
  UserData::viewer()->level = 40;
  tap("tabTable");
  refused("きりかぶテーブル", "所持数が足りません。");
  choose("テーブルなし");
  tap("btnChange");
  see("alertTextOnObj");
  // "No table" can't go into the object place, and the picker's own close button is blocked while
  // the question is open.
  EXPECT_FALSE(canTap("btnObject") || canTap("closeBtn"));
  picture("which place");
  tap("btnClose");
  choose("こたつ");
  tap("btnChange");
  // Taking the object place pops a flag that is on beside the item, hence "other"; the table place
  // further down gives the name alone.
  EXPECT_EQ(closeBy("btnObject"), "こたつ other");

  PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
  open<SelectItemScene>();
  choose("きりかぶテーブル");
  EXPECT_FALSE(shows("ftfExplain"));
  picture("parameters");
  choose("こたつ");
  tap("btnChange");
  EXPECT_EQ(closeBy("btnTable"), "こたつ");
}

TEST_F(SelectJourney, SearchesByKeywordSeriesAndColour) {
  startAs("veteran");
  // Words of uneven length, to fill the lines of the history unevenly: 0 gives ことば0, 10 gives
  // ことばの10, and 17 has eight の before its number.
  for (int i = 0; i < 24; ++i)
    ClientConfig::instance().addSearchHistory("ことば" + QString(i % 9, u'の') +
                                              QString::number(i));
  open<SelectItemScene>();
  tap("tabSearch");
  tap("btnKeywordSearch");
  see("検索ワードを入力してください。");
  tap("OK");
  typeInto("inputText", "<b>ない");
  // The tag has to appear as it was typed, not be taken for markup.
  see("『<b>ない』の検索結果");
  tap("OK");
  picture("search tab");
  EXPECT_FALSE(shows("ことば0"));  // it would need a fourth line

  typeInto("inputText", "ぼうし");
  see("検索マッチ順");
  EXPECT_EQ(cells(), "むぎわらぼうし どんぐりぼうし");
  EXPECT_FALSE(canTap("tabWall"));
  picture("keyword");
  typeInto("searchWord", "うちゅう服");  // it exists, but he hasn't got it
  // The old cells stay until the new search has run, so the test waits for the change instead of
  // reading them at once.
  until([this] { return cells().isEmpty(); });
  typeInto("searchWord", "かべ");
  until([this] { return !cells().isEmpty(); });
  tap("btnSort");
  tap("発売日が新しい");
  const QString byDate = "海の見えるかべ 森のかべ クリーム色のかべ";
  EXPECT_EQ(cells(), byDate);

  // The search comes back as he left it, unless it had found nothing.
  closeBy("closeBtn");
  open<SelectItemScene>();
  see("searchWord");
  EXPECT_EQ(cells(), byDate);
  typeInto("searchWord", "ないない");
  tap("OK");
  EXPECT_EQ(cells(), byDate);
  closeBy("closeBtn");
  // The word that found nothing is tried once more here and its alert dismissed. The opening after
  // that has to stay quiet, which only a short wait can show.
  open<SelectItemScene>();
  tap("OK");
  closeBy("closeBtn");
  open<SelectItemScene>();
  pass(0.5s);
  EXPECT_FALSE(shows("OK"));
  tap("ぼうし");
  EXPECT_EQ(textOf("inputText"), "ぼうし");

  tap("btnSeriesSearch");
  see("2015/4/3");
  EXPECT_FALSE(shows("おばけのよふかし"));
  picture("series");
  tap("ゆきあそび");
  see("btnEndSearch");
  EXPECT_EQ(cells(), "ペンギンスーツ");
  // Ending the search leads back to the list of series it was started from, not to the picker's
  // tabs.
  tap("btnEndSearch");
  reach<SeriesListScene>();
  tap("closeBtn");

  tap("btnColorSearch");
  picture("colours");
  tap("あか");
  see("btnEndSearch");
  EXPECT_EQ(cells(), "こたつ あかいリボン");
  picture("red");
  tap("btnEndSearch");
  reach<ColorListScene>();
  tap("closeBtn");
  reach<SelectItemScene>();
  tap("tabWall");
  EXPECT_EQ(cells(), "森のかべ 海の見えるかべ クリーム色のかべ");  // by id again

  // A picker that closes before its search has run leaves nothing behind.
  tap("tabSearch");
  tap("btnKeywordSearch");
  see("検索中");
  Director::popScene();
  seeNo("検索中");
  // Gives a search that was still pending the time to show itself.
  pass(0.5s);
}

TEST_F(SelectJourney, AFingerLeadsTheBeginner) {
  startAs("novice", {.with = "{'equipments': {'clothesId': 1000}}"});
  open<SelectFushigiScene>();
  see("ふしぎグッズを持っていません。");
  EXPECT_FALSE(shows("pagePlate"));
  picture("no wonders");
  closeBy("closeBtn");
  open<SelectEventItemScene>();
  picture("no event items");
  closeBy("closeBtn");
  // The finger needs all three: the tutorial unfinished, the first purchase done and the first
  // dressing still to come.
  UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, false);
  ClientStatus::instance().setFlag(ClientFlagId::FIRST_BUY, true);
  ClientStatus::instance().setFlag(ClientFlagId::FIRST_EQUIP, false);
  open<SelectItemScene>();
  // The finger's x and y count from its parent, so the bounds of the other node are converted to
  // that same parent before they are compared.
  auto pointsAt = [this](const char* name) {
    Ref<Node> finger = see("finger");
    return see(name)->boundsIn(*finger->parent()).contains(finger->x(), finger->y());
  };
  EXPECT_TRUE(pointsAt("tabClothes"));
  picture("finger");
  tap("tabClothes");
  EXPECT_TRUE(pointsAt("cell1"));
  EXPECT_FALSE(shows("btnSort") || shows("tabSearch"));
  tap("cell1");
  EXPECT_TRUE(pointsAt("btnChange"));
}

TEST_F(SelectJourney, TickedItemsLandOnTheWishlist) {
  startAs("veteran", {.with = "{'wishItemIds': [], 'wishItemNum': []}"});
  // Fifteen ids from 1014 to 1028 and three more make eighteen, enough for a second page. The
  // second argument is the number that a wish takes over, as the 3 of さぼてん shows below.
  std::vector<Ref<Item>> items;
  for (int id = 1014; id <= 1028; ++id) items.push_back(Item::create(id, 1));
  items.push_back(Item::create(player.itemId("さぼてん"), 3));
  items.push_back(Item::create(1001, 1));
  items.push_back(Item::create(1030, 0));
  // Reads ids and numbers from the account, not from the client; the two lists belong together by
  // position.
  auto wishes = [this] {
    auto text = [this](const char* field) {
      return player.field(field).toVariant().toStringList().join(" ");
    };
    return text("wishItemIds") + " × " + text("wishItemNum");
  };
  open<CommonShowItemScene>(items, QString("あつめたいもの"),
                            ShowItemOptions{.changeColorHasItem = true})
      ->setSubText("2 / 18");
  choose("うちゅう服");
  picture("list");
  tap("btnAddWishlist");
  see("うちゅう服をほしいものに追加しました");

  tap("btnBatchWish");
  EXPECT_FALSE(shows("ほしいものに追加しました"));
  tap("btnBatchAddWishlist");
  see("アイテムが選択されていません。");
  tap("OK");
  // Ticking all and unticking all must leave nothing ticked, or more than the three items chosen
  // next would be sent.
  tap("btnCheckAll");
  tap("btnUnCheckAll");
  choose("はっぴ");
  tap("cursorRight");
  choose("さぼてん");
  choose("むぎわらぼうし");
  picture("ticked");
  // The ticks must survive this failure, for the second attempt sends them without choosing again.
  standIn.fail(500, "wishItems");
  tap("btnBatchAddWishlist");
  see("エラー");
  tap("OK");

  standIn.behave();
  standIn.slow(35, "wishItems");
  tap("btnBatchAddWishlist");
  see("『むぎわらぼうし』は既にもっているアイテム", 60s);
  see("一部のアイテムの追加に失敗しました");
  tap("OK");
  see("btnBatchWish");
  // Of the three ticked, the hat he already has is left out. The other two join the wish made
  // singly before, and the cactus keeps its number of 3.
  EXPECT_EQ(wishes(), QString("1015 1020 %1 × 1 1 3").arg(player.itemId("さぼてん")));
  EXPECT_EQ(UserData::viewer()->wishItemIds.size(), 3u);
  EXPECT_FALSE(shows("CheckSign"));

  UserData::viewer()->level = 8;
  tap("btnBatchWish");
  // The level is checked at the tick itself, so the refused item gets no sign.
  choose("さぼてん");
  see("レベル9以上にならないと");
  tap("OK");
  EXPECT_FALSE(shows("CheckSign"));
  tap("btnCancel");
  closeBy("closeBtn");

  open<CommonShowItemScene>(items, QString("あつめたいもの"),
                            ShowItemOptions{.visibleHowToGetButton = true});
  choose("ししまい");
  picture("how to get");
  tap("btnHowToGet");
  see("入手方法");
  until([this] { return !canTap("btnBatchWish"); });
}

}  // namespace
