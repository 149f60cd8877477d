/*
 * Plays through the K-money shop: spending, buying more, pages of products and the pack that the
 * jellyfish offers. Purchases go either through a practice dialog inside the game or, on a phone,
 * through a store dialog that is a Qt message box. Most checks compare the balance on screen with
 * the player's stored free and purchased K-money, and each sum builds on the purchases before it.
 * Failures are switched on at a precise moment, often while the store's dialog is open, so those
 * steps can't be reordered.
 */
#include <QAbstractButton>
#include <QApplication>
#include <QMessageBox>

#include "helper/shop/PurchaseHelper.h"
#include "model/player/ClientStatus.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/PopupMode.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/shop/vip/VipShopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "ui/popup/PackItemPopup.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "zel/time/GameClock.h"

namespace {

const Detour toVipShop("K-money shop", [] { TransitSceneUtil::transitVipshopScene(); });

struct VipShopJourney : Journey {
  void enterVipShop() {
    tap(GlobalTab::instance().btnShop.ref());
    tap(reach<ShopTopScene>()->find("btnVipShop"));
    reach<VipShopScene>();
  }
  // Looks for the product by the data behind the cells, not by their text. Cells that hold
  // something else yield no entry and are passed over.
  void choose(const QString& product) {
    for (const auto& cell : reach<VipShopScene>()->buttons()) {
      auto entry = elementAs<VipShopItem>(cell->itemData);
      if (entry && entry->productName == product) return tap(cell);
    }
    fail(product + " isn't on sale");
  }
  // The store's question is a real modal window of Qt, outside the game's own scenes, so tap()
  // isn't used for it.
  void answerStore(const QString& choice) {
    auto box = [] { return qobject_cast<QMessageBox*>(QApplication::activeModalWidget()); };
    until(box);
    for (QAbstractButton* button : box()->buttons()) {
      if (button->text() == choice) return button->click();
    }
  }
};

// Free K-money is spent first: 600 − 50 for the badge − 30 for the pack leaves 520, while the 20
// purchased stay untouched.
TEST_F(VipShopJourney, SpendsKmoneyAndBuysMoreWhenItRunsShort) {
  startAs("veteran", {.with = "{'freeKmoney': 600, 'purchasedKmoney': 20}"});
  enterVipShop();
  picture("goods");

  int badges = player.count("友情バッジ");
  choose("友情バッジ");
  see("(マイルは3倍されません)");
  picture("panel");
  standIn.fail(500, "vipShop2 buy");
  tap("btnBuy");
  see("購入に失敗しました");
  tap("OK");
  standIn.behave();
  choose("友情バッジ");
  tap("btnBuy");
  see("友情バッジを購入しました");
  EXPECT_EQ(player.count("友情バッジ"), badges + 1);
  EXPECT_EQ(textOf("ctfKmoney"), "570");

  choose("森のそざいパック");
  see("あと5回 購入できます");
  picture("material pack");
  tap("30Kマネー");
  seeNo("あと5回 購入できます");
  EXPECT_EQ(player.number("freeKmoney"), 520);

  // Free K-money doesn't take the ads away.
  choose("広告なし30日");
  see("400Kマネー(非無償)");
  picture("ad-free");
  tap("btnBuy");
  // The ad-free days cost 400 purchased K-money, so the panel counts the 20 and ignores the 520
  // free ones.
  EXPECT_EQ(textOf("ctfHasKmoney"), "20");
  tap(beside("ctfHasKmoney", "btnBuy"));
  tap("kmoney550");
  tap("btnBuyOnlyPrice");  // some days without ads come with it
  see("これは練習です。お金はかかりません。");
  picture("practice");
  tap("キャンセル");
  EXPECT_EQ(player.number("purchasedKmoney"), 20);
  tap("btnBuyOnlyPrice");
  tap("購入する");
  see("550Kを購入しました。");
  tap("OK");
  EXPECT_FALSE(shows("btnShowGoods"));
  tap("closeBtn");
  see("ctfPayed");
  // 20 + 550 just bought.
  EXPECT_EQ(textOf("ctfPayed"), "570");
  see(" まで非表示");
  EXPECT_FALSE(canTap("btnBuy"));
  // The days without ads that came with the purchase must run out first; until then the button
  // can't be tapped.
  skip(73h);
  tapAt({480, 20});
  choose("広告なし30日");
  tap("btnBuy");
  see("広告なし30日を購入しました");
  EXPECT_EQ(player.number("freeKmoney"), 520);
  // 570 − 400, with the free part again unchanged.
  EXPECT_EQ(player.number("purchasedKmoney"), 170);
  choose("広告なし30日");
  see(" まで非表示");
  settle();
  EXPECT_FALSE(canTap("btnBuy"));

  tap("btnGetKMoney");
  tap("btnHintRemoveAd");
  see("7/14 13:00");
  picture("hint");
  tap("とじる");
  tap("btnTokusho");
  EXPECT_TRUE(Device::lastAddress().endsWith("/tokusho.html"));
  tap("btnShowGoods");
  see("cell0");
}

TEST_F(VipShopJourney, PaysAtTheStoreOfAPhone) {
  startAs("veteran", {.device = {.system = "Linux", .model = "Phone"}});
  enterVipShop();
  tap("btnGetKMoney");
  see("問い合わせ完了");
  picture("products");

  tap("kmoney3000");
  see("30日間、広告が表示されなくなります。");
  picture("product");
  tap("btnBuy");
  answerStore("キャンセル");
  see("購入をキャンセルしました");
  tap("OK");
  EXPECT_FALSE(shows("しばらくお待ちください。"));

  // Paid, but the server doesn't hear of it until the inquiry.
  tap("btnBuy");
  until([] { return QApplication::activeModalWidget(); });
  // The failure begins only once the dialog is open, so the payment goes through and just the
  // report to the server is lost.
  standIn.fail(500, "purchase3");
  answerStore("購入する");
  tap("OK");
  standIn.behave();
  see("しばらくお待ちください。");
  EXPECT_EQ(player.number("purchasedKmoney"), 500);
  see("購入したKマネーが反映されました");
  // 500 + 3000 purchased and 300 free.
  EXPECT_EQ(textOf("ctfKmoney"), "3800");
  tap("btnClose");

  for (const char* answer : {"はじめてさんパックを購入しました。", "はもう購入できません。"}) {
    // Read before buying, since the pack itself raises 3500 to 3800. On the second pass the
    // refusal comes before the store asks anything, so there is no dialog to answer.
    bool isFirst = player.number("purchasedKmoney") == 3500;
    tap("starter");
    see("・ゲンキウォーター×3");
    EXPECT_FALSE(shows("tfExpireAfter"));
    if (isFirst) picture("pack");
    tap("btnBuy");
    if (isFirst) answerStore("購入する");
    see(answer);
    tap("OK");
    seeNo("tfExplain");
  }
  EXPECT_EQ(player.number("purchasedKmoney"), 3800);

  // It's credited without an answer, and he buys the same again at once.
  tap("kmoney3000");
  tap("btnBuy");
  until([] { return QApplication::activeModalWidget(); });
  standIn.drop();
  answerStore("購入する");
  tap("OK");
  standIn.behave();
  tap("btnBuy");
  see("購入したKマネーが反映されました");
  answerStore("購入する");
  see("3000Kを購入しました。");
  // 3800 + 3000 + 3000: the purchase that got no answer is credited once, and so is the repeated
  // one.
  EXPECT_EQ(player.number("purchasedKmoney"), 9800);
}

TEST_F(VipShopJourney, ManyProductsGetPagesAndPacksThatHaveEndedGo) {
  startAs("veteran");
  enterVipShop();
  // This is the list the shop itself uses, so changes to it appear when the products are opened
  // again.
  auto products = PurchaseHelper::getProductsSoon();
  auto starter = products->getShopItemByProductId("starter");
  starter->startDate = GameClock::now().addDays(-1);
  starter->endDate = GameClock::now().addDays(1);
  // Three more entries of the same pack push kmoney100 onto the second page.
  products->items.insert(products->items.end(), 3, starter);
  tap("btnGetKMoney");
  see("6/12まで");
  picture("pages");
  EXPECT_FALSE(shows("kmoney100"));
  tap("cursorRight");
  see("2 / 2");
  see("kmoney100");

  tap("btnShowGoods");
  // An end date in the past removes the packs, but plain K-money such as kmoney3000 stays on sale.
  for (const auto& product : products->items) product->endDate = starter->startDate;
  tap("btnGetKMoney");
  see("kmoney3000");
  EXPECT_FALSE(shows("starter"));
  picture("no packs");
}

TEST_F(VipShopJourney, TheJellyfishOffersAPackOnceADay) {
  startAs("veteran");
  // Clears the memory of the last offer, so that today's is still due.
  ClientStatus::instance().lastShowPopupDate = {};
  until(PackItemPopup::isPackAvailable);
  Future<> offer = make<PackItemPopup>()->show();
  see("・ゲンキウォーター");
  picture("offer");
  tap(beside("tfExplain", "btnClose"));
  EXPECT_TRUE(offer.core()->isCompleted());
  EXPECT_FALSE(PackItemPopup::isPackAvailable());
  // More than a day, so the next offer is due whatever the hour.
  skip(25h);
  EXPECT_TRUE(PackItemPopup::isPackAvailable());

  // It goes with the room that has called for it.
  PopupManager::addPopup(make<PackItemPopup>());
  reach<MyRoomScene>()->changeMode(ModeHolder::get<PopupMode>());
  see("・ゲンキウォーター");
  TransitSceneUtil::transitShopTopScene();
  reach<ShopTopScene>();
  EXPECT_FALSE(shows("・ゲンキウォーター"));
  tap("btnHome");
  passTitle();  // of another day
  reach<MyRoomScene>();
}

}  // namespace
