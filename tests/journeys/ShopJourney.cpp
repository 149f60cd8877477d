/*
 * Plays through the shopping town: the daily shop, the medal castle, the free K-money scene and
 * the town's seasonal dress and banner. A test reads the shelves from the buttons of ShopScene,
 * buys or holds through the panel, and compares the screen with the account behind `player`.
 * `standIn` makes chosen requests fail, lose their answers or come late until behave() is called,
 * so that call has to come before a step that should go normally.
 */
#include <QJsonArray>

#include "helper/player/TutorialStatus.h"
#include "helper/reward/CertUtil.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/ads/PracticeAds.h"
#include "scenes/cert/CertScene.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/shop/GetKmoneyScene.h"
#include "scenes/shop/MedalCastleScene.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "support/Detour.h"
#include "support/Habits.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toDailyShop("daily shop", [] { TransitSceneUtil::transitShopScene(); });

struct ShopJourney : Habits {
  // The house is looked up inside the town scene once that is reached, so the tap can't come
  // before the change of scene.
  void leaveFor(const char* house) {
    tap("closeBtn");
    tap(reach<ShopTopScene>()->find(house));
  }

  static QString cell(int index) { return "cell" + QString::number(index); }
  // Gives the slot that is behind the button now. A swap or a refill puts another one there, so a
  // caller who needs the old price or id takes it first.
  Ref<ShopItem> slotOf(const QString& name) {
    return elementAs<ShopItem>(see<ItemIconButton>(name)->itemData);
  }
  // Sold and emptied cells drop out, and the held and premium things aren't counted. A position in
  // the list is therefore a cell number only while the shelves are full, as when before[2] is read
  // for cell2.
  QStringList shelves() {
    QStringList names;
    for (const auto& button : reach<ShopScene>()->buttons()) {
      if (button->visible() && button->itemInfo()) names << button->itemInfo()->name;
    }
    return names;
  }
  /// The first cell of which that is true.
  QString cellWhere(const std::function<bool(const ItemIconButton&)>& test) {
    for (const auto& button : reach<ShopScene>()->buttons()) {
      if (button->visible() && button->itemInfo() && test(*button)) return button->name();
    }
    // This has to end the test, since no value is returned after it.
    fail("no such thing is on sale");
  }
  // The shop has a closeBtn too, so the right one is found by its neighbour.
  void closeLevelUp() { tap(beside("新しいアイテムを見る", "closeBtn")); }
  void buy(const QString& name) {
    // Taken before the purchase, because `name` may be a cell, which no longer tells what it held
    // once that is sold.
    QString item = slotOf(name)->itemInfo()->name;
    tap(name);
    tap("btnBuy");
    see(item + "を購入しました");
  }
  // The window opens only when the level rises, so the level in the account decides whether there
  // is anything to close.
  void buyPastLevelUp(const QString& name) {
    qint64 level = player.number("shopLevel");
    buy(name);
    if (player.number("shopLevel") > level) closeLevelUp();
  }
};

TEST_F(ShopJourney, ANoviceIsTurnedAwayAndLearnsToShop) {
  startAs("novice", {.with = "{'tolmi': 90000}"});
  goToTown();
  EXPECT_EQ(textOf("ctfTolmi"), "90000");
  EXPECT_FALSE(shows("shopBaloonNew"));
  picture("town");
  // Spelling out the first pair fixes the element type, and the plain braces after it are
  // converted to that.
  for (auto [house, refusal] :
       {std::pair("btnCastle", "レベル7以上にならないと、ベビぽむるのお城へ行くことはできません。"),
        {"btnAtelier", "レベル9以上にならないと、ユニバース工房へ行くことはできません。"},
        {"btnAirport", "レベル9以上にならないと、クラゲ空港へ行くことはできません。"},
        {"btnPartyPlace", "レベル60以上にならないと、そざい博物館に行くことはできません。"},
        {"btnSozaiShop",
         "レベル200以上にならないと、ぼったくりそざいショップへ行くことはできません。"}}) {
    tap(house);
    see(refusal);
    tap("OK");
  }

  goShopping();
  EXPECT_FALSE(canTap("cell14"));
  EXPECT_TRUE(shows("ftfSerifu") && !shows("premiumItem"));
  picture("locked shelves");
  // It has to be equipment, as the purchase below checks that nothing is put on while the box is
  // unticked.
  QString fresh = cellWhere([](auto& it) {
    return (it.icon()->isNew() || it.icon()->isOsusume()) &&
           it.itemInfo().template as<ItemInfoEquipment>();
  });
  // Kept from before the purchase, for the price and the name are still needed when the cell is
  // sold.
  Ref<ShopItem> slot = slotOf(fresh);
  tap(fresh);
  see("baloon_tap_preview");
  picture("panel");
  tap("itemIcon");
  seeNo("baloon_tap_preview");
  picture("preview");
  tapAt({480, 320});
  tap("checkAutoEquip");
  EXPECT_FALSE(ClientConfig::instance().autoEquip);
  QJsonValue worn = player.field("equipments");
  buy(fresh);
  EXPECT_EQ(player.number("tolmi"), 90000 - slot->priceTolmi);
  EXPECT_EQ(textOf("ctfTolmi"), QString::number(90000 - slot->priceTolmi));
  EXPECT_EQ(player.count(slot->itemInfo()->name), 3);
  EXPECT_EQ(player.field("equipments"), worn);
  tapUntil("メーターが1増えるよ");
  picture("explanation");
  tapUntil("販売されるようになるよ");
  tapAt({600, 300});
  // The flag is set after the last explanation is dismissed, which may take a moment longer than
  // the tap.
  until([] { return ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_SHOP_LEVEL); });
  EXPECT_FALSE(canTap(fresh));

  // The same check with the box ticked again. canTap passes over the cell just sold, and this time
  // what he wears must change.
  tap(cellWhere([&](auto& it) {
    return it.itemInfo().template as<ItemInfoEquipment>() && canTap(it.name());
  }));
  tap("checkAutoEquip");
  tap("btnBuy");
  seeNo("btnBuy");
  EXPECT_NE(player.field("equipments"), worn);

  tap("btnShuffle");
  see("シャッフルチケット不足");
  tap("閉じる");
  tap("closeBtn");
  reach<ShopTopScene>();
  EXPECT_EQ(textOf("ctfTolmi"), QString::number(player.number("tolmi")));
}

TEST_F(ShopJourney, HoldsShufflesAndMeetsANewDay) {
  startAs("veteran", {.with = "{'items': 'シャッフルチケット×2'}"});
  goShopping();
  picture("shelves");
  QStringList before = shelves();
  QString fresh = cellWhere([](auto& it) {
    return it.icon()->isNew() && it.itemInfo().template as<ItemInfoEquipment>();
  });
  QString held = slotOf(fresh)->itemInfo()->name;
  standIn.fail(500, "shop hold");
  tap(fresh);
  tap("btnTorioki");
  see("取り置きに失敗しました");
  tap("OK");
  standIn.behave();
  tap(fresh);
  tap("btnTorioki");
  pass(0.6s);
  glimpse("hop");
  see(held + "を取り置きしました");
  EXPECT_FALSE(canTap(fresh));
  // Only one thing can be held, so a second one asks first and then changes places with it: what
  // was held goes into cell2.
  tap("cell2");
  tap("btnTorioki");
  tap("はい");
  see(before[2] + "を取り置きしました");
  EXPECT_EQ(slotOf("cell2")->itemInfo()->name, held);
  buy("cell2");
  EXPECT_FALSE(canTap("holdItem")) << "where a quick finger taps the buy button once more";
  tap("holdItem");
  pass(0.2s);
  // Taps the place and not the node, because the panel may already lie over it.
  tapAt(placeOf("holdItem"));
  settle();
  EXPECT_TRUE(canTap("btnBuy")) << "it has come under a quick finger, which doesn't buy with that";
  EXPECT_FALSE(canTap("btnTorioki"));
  tapAt({480, 20});
  seeNo("btnBuy");

  tap("premiumItem");
  see("ctfKmoney");
  picture("premium");
  tap("btnTorioki");
  see("取り置きできません");
  tap("OK");
  // Worked out before the purchase, while the slot and the old balance can still be read.
  qint64 kmoney = UserData::viewer()->kmoney - slotOf("premiumItem")->priceKmoney;
  tap("btnBuy");
  seeNo("btnBuy");
  EXPECT_EQ(textOf("ctfKmoney"), QString::number(kmoney));
  see("ショップレベルアップ!");  // it counts like what the shelves sell
  tap("closeBtn");

  standIn.fail(500, "userData useFushigi");
  tap("btnShuffle");
  tap("はい");
  see("商品の入れ替えに失敗しました");
  tap("OK");
  standIn.behave();
  standIn.drop("userData useFushigi", 3);  // the ticket is used, and he sees what it has brought
  tap("btnShuffle");
  // Still two, so the failed attempt has cost no ticket.
  see("チケット所持数:2枚");
  tap("はい");
  pass(2s);
  glimpse("shuffle");
  // Two of the fifteen cells are empty: the one whose thing was held first, and cell2, which was
  // bought. The new goods show only when the notice has gone.
  EXPECT_EQ(shelves().size(), 13);
  seeNo("商品を入荷中…");
  EXPECT_EQ(shelves().size(), 15);
  // One ticket is gone although three answers were lost, so asking again didn't use another.
  EXPECT_EQ(player.count("シャッフルチケット"), 1);
  see("フフフ");
  picture("shopkeeper");
  // What is held isn't touched by the shuffle and can still be bought.
  buyPastLevelUp("holdItem");

  // What he sees is yesterday's; after the refusal he can buy again.
  before = shelves();
  skip(24h);
  tap("cell0");
  tap("btnBuy");
  see("商品の購入に失敗しました");
  tap("OK");
  seeNo("btnBuy");
  EXPECT_NE(shelves(), before);
  buyPastLevelUp("cell0");

  // The answer is lost, but the thing is his, and the shop shows it.
  standIn.drop("shop buy", 3);
  buyPastLevelUp("cell1");
  standIn.behave();
  EXPECT_FALSE(canTap("cell1"));
  tap("closeBtn");
  see("shopBaloonNew");
  // Looking into the shop is what takes the mark off its house.
  goShopping();
  tap("closeBtn");
  reach<ShopTopScene>();
  EXPECT_FALSE(shows("shopBaloonNew"));
}

TEST_F(ShopJourney, BuyingEverythingRaisesTheLevelAndRenewsTheShelves) {
  startAs(
      "novice",
      {.with =
           "{'tolmi': 900000, 'level': 12, 'flags': [0, 1, 2, 7, 8, 30, 31, 32, 33, 34, 35, 36]}",
       .luck = 0});
  goShopping();
  // Picks a thing that counts towards a certificate, since only such a thing has the hint in its
  // panel.
  QString hinted = cellWhere(
      [](auto& it) { return bool(ShopCertHelpler().getCertByItemId(it.itemInfo()->id)); });
  tap(hinted);
  see("ごほうび：");
  picture("hint");
  int hintedId = slotOf(hinted)->itemInfoId;
  tap("btnShowItems");
  see(" 必要アイテム");
  for (const auto& button : reach<CommonShowItemScene>()->buttons()) {
    if (button->itemInfo() && button->itemInfo()->id == hintedId) tap(button);
  }
  tap("btnAddWishlist");
  tap("closeBtn");
  reach<ShopScene>();
  see("btnRemoveWishlist");

  // It tells of what he has by now, and of no certificate that he has.
  Ref<CertInfo> cert = ShopCertHelpler().getCertByItemId(hintedId);
  // Counted before he gets one more of the needed items. If 3 were missing, the panel must now say
  // 2, so it has to count afresh when it opens.
  int rest = CertUtil::getRestItemNum(*cert);
  UserData::viewer()->getOrCreateItem(CertUtil::getNeedItem(*cert).back()->itemInfoId)->num = 1;
  tap(hinted);
  see(QString("残り%1個").arg(rest - 1));
  UserData::viewer()->certs.set(cert->id, true);
  tap(hinted);
  seeNo("ごほうび：");

  bool hasRisen = false;
  // The number of rounds is fixed at the start, one purchase for each thing then on the shelves.
  // Each round takes the first one still there.
  for (auto left = shelves().size(); left > 0; --left) {
    qint64 level = player.number("shopLevel");
    buy(cellWhere([](auto&) { return true; }));
    if (player.number("shopLevel") > level) {
      tapUntil("のアイテムがショップで販売されるようになりました");
      see("新しいアイテムを見る");
      // exchange returns the old value, so the list of new goods is opened only at the first rise;
      // later ones are just closed.
      if (!std::exchange(hasRisen, true)) {
        picture("level up");
        tap("新しいアイテムを見る");
        see("新しくショップで販売されるアイテム");
        tap("closeBtn");
      }
      closeLevelUp();
    }
    // Waits up to 30 seconds, 60 times half a second, and taps an empty spot to dismiss whatever
    // still covers the shop.
    for (int i = 0; i < 60 && !canTap("btnShuffle"); ++i) {
      pass(0.5s);
      tapAt({480, 20});
    }
  }
  EXPECT_TRUE(hasRisen);
  until([&] { return !shelves().isEmpty(); });
  // The tab is blocked while the shelves are renewed and must be free again afterwards.
  EXPECT_FALSE(Director::disableGlobalTab());
}

TEST_F(ShopJourney, EmptyShelvesAreFilled) {
  startAs("veteran");
  // Buys through the account and past the shop scene, so an open shop doesn't learn of it. The
  // last `left` slots are spared: buyOut(1) leaves only the last one.
  auto buyOut = [this](int left = 0) {
    QJsonArray slots = player.call("tamvelo/shop getShop")["items"].toArray();
    while (left-- > 0) slots.removeLast();
    for (const QJsonValue& slot : slots) {
      player.call(
          "tamvelo/shop buy",
          QString("[%1, %2, false]").arg(slot["index"].toInt()).arg(slot["itemInfoId"].toInt()));
    }
  };
  buyOut();
  goToTown();
  standIn.fail(500, "shop refresh");
  goShopping();
  tap("OK");
  EXPECT_TRUE(shelves().isEmpty());
  // A failed refill must not leave the tab blocked either.
  EXPECT_FALSE(Director::disableGlobalTab());
  standIn.behave();
  standIn.slow(25, "shop refresh");
  tap("closeBtn");
  tap(reach<ShopTopScene>()->find("btnShop"));
  // The answer is slowed, so the wait is stretched to 60 seconds.
  until([&] { return shelves().size() == 15; }, 60s);
  EXPECT_FALSE(Director::disableGlobalTab());
  standIn.behave();
  buyOut();
  leaveFor("btnShop");
  see("商品を入荷中…");
  seeNo("商品を入荷中…");
  EXPECT_EQ(shelves().size(), 15);

  buyOut(1);
  leaveFor("btnShop");
  // The last thing left goes to the held place, which empties the shelves just as a purchase
  // would.
  tap("cell14");
  tap("btnTorioki");
  see("商品を入荷中…");
  seeNo("商品を入荷中…");
  EXPECT_EQ(shelves().size(), 15);

  driver.setActive(false);  // he buys them on another device
  buyOut();
  driver.setActive(true);
  see("商品を入荷中…");
}

TEST_F(ShopJourney, AFingerLeadsToTheFirstPurchase) {
  startAs("novice", {.with = "{'tolmi': 90000, 'collectedItems': 0, 'shopLevel': 1}"});
  // With the tutorial unfinished and nothing bought so far, the finger leads him from the town to
  // the shelf and on to the buy button.
  UserData::viewer()->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, false);
  ClientStatus::instance().setFlag(ClientFlagId::FIRST_BUY, false);
  TransitSceneUtil::transitShopTopScene();
  reach<ShopTopScene>();
  see("finger");
  picture("town");
  goShopping();
  see("買ってみよう");
  picture("shop");
  tap("cell1");
  see("finger");
  EXPECT_FALSE(shows("checkAutoEquip"));
  picture("panel");
  tap("btnBuy");
  see("を購入しました");
  EXPECT_FALSE(shows("finger") || shows("買ってみよう"));
  tap("closeBtn");
  reach<ShopTopScene>();
  EXPECT_FALSE(shows("finger"));
}

TEST_F(ShopJourney, AVideoMakesUpForWhatLacks) {
  startAs("veteran", {.with = "{'tolmi': 0}"});
  goShopping();
  // A cheap thing, because he has nothing and the reward for the video must pay for it alone.
  tap(cellWhere([](auto& it) { return it.itemInfo()->priceTolmi <= 500; }));
  see("お金がたりません");
  picture("short of money");
  EXPECT_FALSE(canTap("btnBuy"));
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnVideo");
  see("OK");
  settle();
  tapAt({480, 20});
  seeNo("お金がたりません");
  EXPECT_FALSE(shows("btnVideo"));
  tap("btnBuy");
  see("を購入しました");
}

TEST_F(ShopJourney, TheCastleTakesMedals) {
  startAs("veteran", {.with = "{'medal': 4, 'items': 'シャッフルチケット×99'}"});
  goToTown();
  tap("btnCastle");
  reach<MedalCastleScene>();
  picture("castle");
  tap("cell1");
  see("メダルがたりません");
  picture("too dear");
  EXPECT_FALSE(canTap("btnBuy"));
  EXPECT_FALSE(canTap("tabRare"));
  tap("btnClose");
  tap("tabOld");
  tap("cell0");
  see("シャンデリア");
  tap("btnClose");
  tap("tabRare");
  // He has 99 of these tickets already, so the limit refuses the purchase.
  tap("cell4");
  tap("btnBuy");
  see("アイテムは99個までしか所持できません。");
  tap("OK");

  tap("cell3");
  standIn.fail(500, "medalShop buy");
  tap("btnBuy");
  see("購入に失敗しました");
  tap("OK");
  standIn.behave();
  int had = player.count("ゲンキウォーター");
  // The panel has stayed open after the failure, so the cell isn't tapped again. With 4 medals at
  // first and 1 at the end, the failed attempt has cost nothing and this one 3.
  tap("btnBuy");
  see("ゲンキウォーターを購入しました");
  see("joy");
  EXPECT_EQ(textOf("ctfMedal"), "1");
  EXPECT_EQ(player.count("ゲンキウォーター"), had + 5);

  leaveFor("btnFreeKmoney");
  reach<GetKmoneyScene>();
  see("ただいま増量中！今なら 2K もらえる！");
  EXPECT_FALSE(shows("ctfAppeal"));
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnAdVideo");
  tap("btnWatch");
  see("2Kマネー入手しました");
  for (const char* entry : {"btn4koma", "btnOfferWall", "btnInvite"}) {
    tap(entry);
    seeNo("btnAdVideo");
    settle();
    tap("closeBtn");
    reach<GetKmoneyScene>();
  }
  EXPECT_FALSE(shows("text_got_4koma"));
  picture("free K-money");
}

TEST_F(ShopJourney, TheTownDressesForEachSeason) {
  startAs("veteran", {.date = "2025-04-01 12:00"});
  // The days count from the season before: 1 April, then 120 days to 30 July, 75 to 13 October and
  // 60 to 12 December.
  for (auto [season, days] :
       {std::pair("spring", 0), {"summer", 120}, {"autumn", 75}, {"winter", 60}}) {
    skip(days * 24h);
    if (days > 0) restart();
    goToTown();
    EXPECT_TRUE(shows("default_bg")) << season;  // its map is only being fetched
    settle();
    // Enters the town anew now that the map has been fetched, so the plain background has to go.
    TransitSceneUtil::transitShopTopScene();
    seeNo("default_bg");
    picture(season);
    goShopping();
    EXPECT_FALSE(shows("default_bg"));
    picture(QString(season) + " shop");
  }

  tap("closeBtn");
  see("条件達成でもらえるKマネーが1.5倍");
  tap("btnInfoBanner");
  EXPECT_TRUE(InfomationWindow::initialUrl().endsWith("/detail/1201_xmas.html"));
  settle();
  tapAt(placeOf("btnClose"));
  until([] { return !InfomationWindow::isShowing(); });

  // A reference into the live info, so each assignment below changes what the banner opens.
  QString& link = Master::versions()->currentUIInfo()->infoUrl;
  // A file link, and calls whose scene lacks the package part that the working link below has,
  // open neither a window nor a scene.
  for (auto harmless :
       {"file:///etc/passwd", "func:replaceScene:ShopScene", "func:pushScene:CertScene"}) {
    link = harmless;
    tap("btnInfoBanner");
    settle();
    EXPECT_FALSE(InfomationWindow::isShowing() || *ShopTopScene::fromShopTopScene) << harmless;
  }
  link = "https://news.example/detail/0000_collab.html?id=1x&b=2";
  tap("btnInfoBanner");
  // The id is refused as a whole; its leading 1 isn't taken for a number.
  see("1xは無効なコラボIDです。");
  tap("OK");
  link = "func:replaceScene:scenes.cert::CertScene";
  tap("btnInfoBanner");
  reach<CertScene>();
  // Checks the mark and clears it in one step, so that it doesn't stay set after this test.
  EXPECT_TRUE(std::exchange(*ShopTopScene::fromShopTopScene, false));
  tap("closeBtn");
  reach<ShopTopScene>();
}

}  // namespace
