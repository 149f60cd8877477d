/*
 * Plays a player's dealings with his items on the game's screens: throwing materials away,
 * enlarging the bag, keeping wishes, leafing through the encyclopedia, giving presents and
 * changing his portrait. A test signs in with startAs, on a record adjusted for it, opens a screen
 * through the menus or by pushing its scene, and then compares what is shown with what the server
 * holds for the player. For presents, visit puts the friend into OwnerDataLocator before
 * openPicker opens a picker, whose answer comes back in popped.
 */
#include "helper/player/OwnerDataLocator.h"
#include "lumcomponents/UI.h"
#include "model/Master.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/message/PresentMessageScene.h"
#include "scenes/select/FriendItemScene.h"
#include "scenes/select/MakeItemScene.h"
#include "scenes/select/NeedMakeItemScene.h"
#include "scenes/select/SelectMaterialScene.h"
#include "scenes/select/SelectProfileImageScene.h"
#include "scenes/select/present/FriendWishlistScene.h"
#include "scenes/select/present/SelectGiftItemPresentScene.h"
#include "scenes/select/present/SelectPresentDecoScene.h"
#include "scenes/select/present/SelectPresentEventItemScene.h"
#include "scenes/select/present/SelectPresentMaterialScene.h"
#include "scenes/select/present/SelectPresentScene.h"
#include "scenes/select/wishlist/MyWishlistScene.h"
#include "scenes/zukan/ZukanCatalogue.h"
#include "scenes/zukan/ZukanScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/Grid.h"
#include "support/Journey.h"
#include "ui/image/UrlImageButton.h"
#include "zel/core/Director.h"

namespace {

const Detour toBag("bag", [] { Director::pushScene(make<SelectMaterialScene>()); });
const Detour toOwnWishes("wishlist", [] { Director::pushScene(make<MyWishlistScene>()); });
const Detour toZukan("zukan", [] { Director::pushScene(make<ZukanScene>()); });

/// As from the menu of his room.
template <class Picker>
void choosePresent() {
  // The friend comes by an answer, not at once, so the picker opens from the callback. Without a
  // friend no picker is opened.
  Detour::openAfter($userData().getOther("yui"), [](const Ref<UserData>& owner) {
    if (!owner) return;
    OwnerDataLocator::set(owner);
    // The callback on the picker's result takes the friend out of the locator again, so that a
    // screen opened later doesn't take him for the owner.
    Director::pushScene(make<Picker>(), {},
                        {app(), [](const ValueList&) { OwnerDataLocator::set(nullptr); }});
  });
}
const Detour toPresents("present for a friend", choosePresent<SelectPresentScene>);
const Detour toDecoPresents("furniture for a friend", choosePresent<SelectPresentDecoScene>);
const Detour toMaterialPresents("material for a friend", choosePresent<SelectPresentMaterialScene>);
const Detour toEventPresents("event item for a friend", choosePresent<SelectPresentEventItemScene>);

struct BagJourney : Journey {
  // Lets the tests go by names instead of ids. Callers use the result unchecked, so the name must
  // match the item's exactly.
  static Ref<ItemInfo> info(const QString& name) {
    return Master::itemInfoManager()->findItemInfoByName(name);
  }
  /// The names in the cells of this page; "-" for an empty one.
  QString cells() { return cellsIn(*this); }
  Ref<ItemIconButton> cellOf(const QString& name) { return cellIn(*this, name); }
  void choose(const QString& name) { tap(cellOf(name)); }
  // For a button whose result is a message with an OK to tap away. The line is the caller's and
  // goes to each step, so that a failure points into the test and not here.
  void told(const char* button, const QString& what, Line line = Line::current()) {
    tap(button, line);
    see(what, Patience, line);
    tap("OK", line);
  }
  void openBag() {
    tapUntil("btnItem");
    tap("btnItem");
    tap("btnMaterial");
    reach<SelectMaterialScene>();
  }
  void openFromOtherMenu(const char* row) {
    tap("btnEtc");
    settle();
    tap(row);
  }
  // Fetches a friend and makes him the owner of the room. The same object goes to the locator and
  // to the caller, so a test can change his items, wishes or level in place before it opens a
  // screen.
  Ref<UserData> visit(const QString& id) {
    Ref<UserData> owner;
    $userData().getOther(id).then(ear.get(), [&](const Ref<UserData>& other) { owner = other; });
    // Must stay before the return: the callback writes to the local owner by reference, and until
    // then there is none to set.
    until([&] { return bool(owner); });
    OwnerDataLocator::set(owner);
    return owner;
  }
  template <class T>
  void openPicker() {
    settle();
    // The values of the picker before would still be here, and sendFromMessageScene would take
    // those four for the new answer.
    popped.clear();
    Director::pushScene(make<T>(), {},
                        {ear.get(), [this](const ValueList& values) { popped = values; }});
    reach<T>();
  }
  /// Sends it on, and gives back the name that the room's menu would get.
  QString sendFromMessageScene() {
    reach<PresentMessageScene>();
    tap("btnSend");
    // Four values come back whether a present was sent or the picker was closed; in the second
    // case the first of them is empty. So this helper is for presents that are sent, as it reads
    // the first one unchecked.
    until([this] { return popped.size() == 4; });
    return popped[0].toObject<ItemInfo>()->name;
  }
  // The locator is global and outlasts the test, so a friend left in it would still be the owner
  // in the next one.
  void TearDown() override { OwnerDataLocator::set(nullptr); }

  // The receiver that callbacks of this fixture are registered under.
  Ref<Object> ear = make<Object>();
  ValueList popped;
};

TEST_F(BagJourney, ThrowsMaterialsAway) {
  startAs("veteran", {.with = "{'items': '時のすな×1'}"});
  openBag();
  EXPECT_EQ(textOf("tfNum"), "109 / 200");
  tap("cell0");
  picture("bag");
  tap("btnMatometeSuteru");
  told("btnSuteruAll", "アイテムが選択されていません");
  // Ticks three cells here and two on the next page, then turns back: five items in all, as the
  // message below has to count them.
  for (auto cell : {"cell0", "cell1", "cell2", "cursorRight", "cell0", "cell5", "cursorLeft"}) {
    tap(cell);
  }
  // The second cell was ticked on the other page alone, so it shows none here: a tick belongs to
  // the item, not to the place of its cell.
  EXPECT_TRUE(see<ItemIconButton>("cell2")->icon()->checked());
  EXPECT_FALSE(see<ItemIconButton>("cell5")->icon()->checked());
  picture("ticks");
  standIn.fail(500, "discardMaterials");
  tap("btnSuteruAll");
  tap("btnDiscard");
  tap("OK");
  standIn.behave();
  // The refused request must leave all five ticks, so that he can try again without choosing anew.
  see("5個のアイテムを選択中");
  tap("btnSuteruAll");
  tap("btnDiscard");
  see("選択したアイテムを捨てました");
  see("5マイル、手に入れました");
  // 109 less the five is 104. Four of the five were いと, 20 down to 16, and one was もめんのぬの.
  EXPECT_EQ(textOf("tfNum"), "104 / 200");
  EXPECT_EQ(player.count("いと"), 16);
  EXPECT_EQ(player.count("もめんのぬの"), 9);
  EXPECT_FALSE(Director::disableGlobalTab());

  tap("cursorLeft");
  choose("時のすな");
  told("btnSuteru", "時のすなは、貴重なそざいなので捨てることができません。");
  choose("月のこな");
  tap("btnSuteru");
  tap("btnDiscard");
  see("月のこなを捨てました");
  // Another screen laid over the bag and closed again must take the choice away, and with it the
  // button that throws the item out.
  push<ZukanScene>();
  tap("closeBtn");
  reach<SelectMaterialScene>();
  EXPECT_FALSE(shows("btnSuteru"));
}

TEST_F(BagJourney, DonatesOnceTheMuseumIsOpen) {
  startAs("veteran", {.with = "{'level': 60}"});
  push<SelectMaterialScene>();
  tap("cell0");
  tap("btnSuteru");
  tapUntil("捨てたそざいは、そざい博物館に寄贈されました");
  EXPECT_EQ(player.count("いと"), 19);
  EXPECT_EQ(textOf("tfNum"), "108 / 200");
}

TEST_F(BagJourney, EnlargesAFullBag) {
  startAs("novice", {.with = "{'level': 8, 'items': 'いと×30', 'freeKmoney': 10}"});
  push<SelectMaterialScene>();
  see("素材をいれる袋が");
  picture("full");
  tapUntil("ぜひ検討してみてよ");
  // This talk has to be over before the button for more room is tapped.
  tapAt({600, 300});
  tap("btnWakuAdd");
  see("初回のみ10Kマネー");
  tap("はい");
  see("所持枠が35個になりました");
  EXPECT_EQ(textOf("tfNum"), "30 / 35");
  // The first enlargement costs the 10 he has and adds 5 places, from 30 to 35.
  EXPECT_EQ(player.number("kmoney"), 0);
  EXPECT_TRUE(ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_EXPAND_MATERIAL));
  tap("btnWakuAdd");
  see("100Kマネーで所持枠を5個増やしますか？");
  tap("はい");
  settle();
  // With nothing left he can't pay the 100 for a second one, so his yes must not reach the server:
  // the count stays at the one request from before.
  EXPECT_EQ(standIn.seen("tamvelo/atelier expandMaxMaterialNum"), 1);
}

TEST_F(BagJourney, ChangesAndRemovesWishes) {
  // The two lists belong together by position: the second id, いと, is wanted twice, which one tap
  // on the plus below makes 3.
  startAs("veteran", {.with = "{'wishItemIds': ['@しょうじ', '@いと', '@さとう', '@すいか'],"
                              " 'wishItemNum': [1, 2, 1, 1]}"});
  openFromOtherMenu("ほしいものリスト");
  choose("しょうじ");
  picture("wishlist");
  standIn.fail(500, "removeWish");
  tap("btnChange");
  tap("OK");
  standIn.behave();
  // A removal that the server refused must leave the wish in its cell.
  EXPECT_EQ(cells(), "しょうじ いと さとう すいか");
  tap("btnChange");
  see("しょうじをほしいものから削除しました");
  // A removed wish leaves its cell empty, and the others don't move up.
  EXPECT_EQ(cells(), "- いと さとう すいか");

  choose("いと");
  tap("btnEditWishlist");
  tap("btnPlus");
  tap("btnOk");
  see("いとのほしい数を3個に変更しました");
  EXPECT_EQ(textOf("tfWishNum"), "3");
  settle();
  tapAt({600, 450});
  seeNo("btnEditWishlist");

  tap("btnBatchWish");
  tap("btnCheckAll");
  // All are ticked by now, so this tap takes the tick off さとう. The other two go, and it alone
  // stays.
  choose("さとう");
  picture("ticked wishes");
  tap("btnBatchRemoveWishlist");
  see("ほしいものを削除しました");
  EXPECT_EQ(cells(), "- - さとう -");
  EXPECT_EQ(player.field("wishItemIds").toArray(), QJsonArray{info("さとう")->id});

  // The record changes while the app is in the background. Coming back must fetch it anew, which
  // takes a moment, hence the wait for the empty cells.
  driver.setActive(false);
  player.change("{'wishItemIds': [], 'wishItemNum': []}");  // on another device
  driver.setActive(true);
  until([this] { return cells() == "- - - -"; });
}

TEST_F(BagJourney, BrowsesTheEncyclopediaAndRecipes) {
  startAs("veteran", {.with = "{'items': 'かんむりのおきもの×5'}"});
  openFromOtherMenu("アイテム図鑑");
  reach<ZukanScene>();
  picture("categories");
  tap("ショップ販売アイテム");
  picture("ranks");
  tap("アイテムランク1");
  reach<CommonShowItemScene>();
  EXPECT_EQ(textOf("tfSubText"), ZukanCatalogue::progress(ZukanCatalogue::ofShopRank(1)));
  UI::clear();  // as a screen does that has a list of its own
  tap("closeBtn");
  reach<ZukanScene>();
  see("アイテムランク1");
  tap("closeBtn");

  tap("製造できるアイテム");
  tap("工房レベル1");
  reach<MakeItemScene>();
  EXPECT_FALSE(canTap("btnAddWishlist"));
  tap("cell3");
  EXPECT_EQ(textOf("tfPrice") + " " + textOf("tfExp") + " " + textOf("tfNum"), "80 +15 1");
  picture("recipes");
  tap("materialBlock");
  see("テディベアの材料");
  tap("closeBtn");
  reach<MakeItemScene>();
  tap("btnBatchWish");
  tap("cell1");
  tap("btnBatchAddWishlist");
  see("ほしいものに追加しました");
  EXPECT_TRUE(player.field("wishItemIds").toArray().contains(info("マカロン(黄)")->id));
  tap("closeBtn");
  reach<ZukanScene>();
  tap("closeBtn");

  tap("シリーズ別");
  picture("series", {{Flaw::SpillingText}});
  tap("お城のくらし");
  reach<CommonShowItemScene>();
  tap("btnBatchWish");
  choose("かんむりのおきもの");
  tap("btnBatchAddWishlist");
  see("ほしいものに追加しました");
  EXPECT_EQ(player.field("wishItemNum").toArray().last(), 1) << "however many he has";
  tap("closeBtn");
  reach<ZukanScene>();
  tap("closeBtn");
  tap("シリーズアイテム以外");
  auto others = reach<CommonShowItemScene>()->datas();
  EXPECT_FALSE(others.empty());
  for (const Value& entry : others) {
    Ref<ItemInfo> item = entry.toObject<Item>()->itemInfo();
    // Items of a series, items on sale and ids that 1000 divides evenly don't belong here: 16000
    // would fail, since 16000 % 1000 is 0, while 16004 passes that part.
    EXPECT_TRUE(item->series.isEmpty() && !item->isSellItem() && item->id % 1000) << item->id;
    EXPECT_TRUE(item->kind()) << item->id;
  }
  picture("no series");

  push<MakeItemScene>(std::vector{Item::create(16004, 1)}, "ごほうび", false, true);
  tap("cell0");
  // Choosing several and cancelling must not bring back the parts that this list leaves out, so
  // they are looked for only after that and a fresh tap on the cell.
  tap("btnBatchWish");
  tap("btnCancel");
  tap("cell0");
  for (auto part : {"labelPrice", "labelExp", "materialBlock", "btnAddWishlist"}) {
    EXPECT_FALSE(shows(part)) << part;
  }

  // The entry itself asks for 5, and the 2 on the player's own item is what he has made so far,
  // which together read 2/5.
  auto needed = Item::create(info("つみき")->id, 0);
  needed->makeNum = 5;
  UserData::viewer()->getOrCreateItem(needed->itemInfoId)->makeNum = 2;
  push<NeedMakeItemScene>(std::vector{needed}, "工房の見習い 製造アイテム");
  choose("つみき");
  see("2/5");
  picture("to make");
}

TEST_F(BagJourney, ChoosesPresentsForANeighbour) {
  startAs("veteran", {.with = "{'items': 'しょうじ×2 キャンディーのかべ×2 時のすな×1 きんのベル×2 "
                              "くもの糸でんわ×1 プレゼントのドーナツ×1'}"});
  Ref<UserData> owner = visit("hinata");
  // The friend holds so many that no more fit, so giving him one must be refused with a message.
  owner->getOrCreateItem(*info("しょうじ"))->num = 99;
  openPicker<SelectPresentScene>();
  EXPECT_EQ(cells(), "キャンディーのかべ しょうじ");
  choose("しょうじ");
  told("btnPresent", "これ以上 しょうじを所持することはできません。");
  tap("tabCd");
  see("text_present_blank");
  tap("tabSearch");
  seeNo("text_present_blank");
  tap("tabWall");
  choose("キャンディーのかべ");
  see("相手のレベルがたりません");
  picture("present");
  // The level that the friend lacks is told, but doesn't stop the present.
  tap("btnPresent");
  EXPECT_EQ(sendFromMessageScene(), "キャンディーのかべ");

  // Both of these are in use in the room, so the item must be missing from the list below although
  // he owns two.
  UserData::viewer()->getItem(*info("さぼてん"))->num = 2;  // both stand in his room
  openPicker<SelectPresentDecoScene>();
  EXPECT_EQ(cells(), "きのこのランプ");
  tap("cell0");
  picture("decoration");
  tap("closeBtn");
  until([this] { return popped.size() == 4 && !popped[0]; });

  openPicker<SelectPresentEventItemScene>();
  EXPECT_EQ(cells(), "きんのベル");
  // Only the date is set here and no number, and the screen must still say that the friend has 1.
  owner->getOrCreateItem(*info("きんのベル"))->getDate = owner->getDate;
  tap("cell0");
  EXPECT_EQ(textOf("tfHisNum"), "1");
  picture("event item");
  tap("closeBtn");

  openPicker<SelectGiftItemPresentScene>();
  choose("プレゼントのドーナツ");
  EXPECT_EQ(textOf("tfGiftMyNum"), "5");
  picture("gift");
  tap("closeBtn");

  owner->wishItemIds = {info("テディベア")->id, info("月のこな")->id, info("まるいじゅうたん")->id};
  owner->wishItemNum = {1, 1, 1};
  owner->atelierLevel = 1;
  openPicker<SelectPresentMaterialScene>();
  choose("いと");
  see("必要としてます！");
  EXPECT_TRUE(cellOf("いと")->icon()->isWished());
  picture("material");
  tap("cursorLeft");
  choose("時のすな");
  told("btnPresent", "他ユーザーにはプレゼントできない");
  choose("月のこな");
  see("ほしがっています！");
  tap("btnPresent");
  tap("btnDiscard");
  EXPECT_EQ(sendFromMessageScene(), "月のこな");

  UserData::viewer()->getOrCreateItem(info("まるいじゅうたん")->id)->num = 2;
  openPicker<FriendWishlistScene>();
  choose("テディベア");
  EXPECT_FALSE(shows("btnPresent"));
  choose("まるいじゅうたん");
  picture("his wishes");
  tapAt({600, 450});
  seeNo("btnPresent");
  choose("月のこな");
  // Whether they are friends goes by the id, so another id makes him a stranger for one attempt.
  // The old one must be back before the present is really sent.
  owner->id = "ren";
  told("btnPresent", "ぽむる友にならないと");
  owner->id = "hinata";
  tap("btnPresent");
  EXPECT_EQ(sendFromMessageScene(), "月のこな");

  OwnerDataLocator::set(UserData::viewer());
  push<FriendItemScene>();
  see("みのりの部屋に置いてあるアイテム");
  EXPECT_EQ(cells(),
            "どんぐりぼうし 森のかべ 原っぱのゆか きりかぶテーブル ハンモック こもれびワルツ "
            "まるいでんき ツタのかざり はと時計 ティーポット テディベア きのこのランプ さぼてん");
}

TEST_F(BagJourney, ChangesTheProfilePicture) {
  startAs("veteran");
  push<SelectProfileImageScene>();
  EXPECT_FALSE(canTap("cursorLeft"));
  picture("portraits");
  // Eight taps lead from the first page to the ninth and last, which is not full: it has a
  // portrait5 but no portrait6.
  for (int i = 0; i < 8; ++i) tap("cursorRight");
  EXPECT_EQ(textOf("tfPage"), "9 / 9");
  EXPECT_FALSE(canTap("cursorRight") || shows("portrait6"));
  // Read before the portrait is saved, to compare with what the server keeps afterwards.
  QString url = see<UrlImageButton>("portrait5")->url();
  tap("portrait5");
  picture("new portrait");
  // After the failure the chosen portrait must still be there, as the second btnOk sends it
  // without choosing again.
  standIn.fail(500, "updateProfileImage");
  tap("btnOk");
  tap("OK");
  standIn.behave();
  tap("btnOk");
  see("プロフィール画像を変更しました");
  EXPECT_FALSE(shows("btnOk"));
  EXPECT_EQ(player.call("people getSelf")["profileImage"].toString(), url);
  // The server must refuse a picture that isn't among its own, even if a client asks for it
  // directly.
  EXPECT_ANY_THROW(player.call("people updateProfileImage", "['http://127.0.0.1:1/a.png']"));
}

}  // namespace
