/*
 * Draws materials in the lottery shop, paying with tolmi, K money or a watched advertisement, and
 * checks prices, limits and recovery from trouble. enterLottery() fixes the date and the dice so
 * that draws can be foretold, and takePrize() has to follow each successful draw before the next
 * tap. The tests lean on one rule of price: a draw for tolmi doubles it, so two draws cost three
 * times the first price.
 */
#include <QJsonDocument>

#include "platform/ads/PracticeAds.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/sozai_shop/SozaiShopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toLottery("material lottery", [] { TransitSceneUtil::transitSozaiShopScene(); });

struct SozaiShopJourney : Journey {
  // Passing another text for with replaces the default whole, so a caller has to repeat the level,
  // as the test with no tolmi does.
  void enterLottery(const QString& date = "2025-06-11 12:00",
                    const QString& with = "{'level': 200}") {
    startAs("veteran", {.with = with, .date = date, .luck = 0});
    tap(GlobalTab::instance().btnShop.ref());
    tap(reach<ShopTopScene>()->find("btnSozaiShop"));
    reach<SozaiShopScene>();
  }
  // Waits for the prize, taps beside it to dismiss it, and returns only when the shop can be used
  // again.
  void takePrize() {
    see("tfType");
    settle();
    tapAt({480, 30});
    until([this] { return canTap("btnBuyTolmi"); });
  }
  Ref<Node> part(int card, const char* name) {
    return see<Container>("card" + QString::number(card))->find(name);
  }
};

TEST_F(SozaiShopJourney, DrawsInThreeWaysAndUsesTheDustBox) {
  enterLottery();
  see("みのり殿");
  glimpse("shop");
  tap("btnDustbox");
  see("ゴミ箱の中はからっぽです");
  tap("OK");
  // Nothing has been drawn yet, so there is nothing of card 0 to throw away.
  EXPECT_FALSE(canTap(part(0, "btnToGomi")));

  int price = textOf("tfTolmiPrice").toInt();
  tap("btnBuyTolmi");
  pass(3s);
  glimpse("draw");
  takePrize();
  EXPECT_EQ(textOf("ctfTolmi").toInt(), 250000 - price);
  EXPECT_EQ(textOf("tfTolmiPrice").toInt(), 2 * price);

  // With these dice the first material that may come does.
  QString chance = textOf(part(1, "tfRate"));
  tap(part(0, "btnToGomi"));
  tap("btnBuyKmoney");
  EXPECT_NE(textOf(part(1, "tfRate")), chance);
  tap("はい");
  takePrize();
  see("今日の残り: 4回");
  tap(part(1, "btnToGomi"));
  tap("btnDustbox");
  picture("dust box");
  tap("sozai0");
  tap("sozai1");
  tap("btnDustbox");
  EXPECT_EQ(textOf(part(1, "tfRate")), chance);

  PracticeAds::setOutcome(PracticeAds::Outcome::ClosedEarly);
  tap("btnAdVideo");
  see("動画広告の視聴に失敗しました。");
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnAdVideo");
  takePrize();
  EXPECT_FALSE(shows("btnAdVideo"));
  // Only the first draw was paid in tolmi; neither the K money nor the advertisement may touch it.
  EXPECT_EQ(player.number("tolmi"), 250000 - price);

  tap("checkSilence");
  // Waits the full 4 seconds for a line of speech that must not come.
  EXPECT_FALSE(waitFor([this] { return shows("tfSerifu"); }, 4s));
  tap("btnAddKMoney");
  tap("kmoney100");
  tap("購入する");
  tap("OK");
  tap("closeBtn");
  reach<SozaiShopScene>();
  EXPECT_EQ(textOf("ctfKmoney"), "850");

  tap("sozai0");
  picture("detail");
  tapAt({60, 600});
  tap("btnHelp");
  picture("help");
  // Three taps lead from page 1 to page 4; page names the one each tap reaches.
  for (int page = 2; page <= 4; ++page) tap("btnRight");
  see("4 / 4");
  picture("last help");
  tap("btnClose");
  tap("btnCalender");
  EXPECT_EQ(textOf(see<Container>("sozaiView3")->find("tfDate")), "今日");
  picture("week");
}

TEST_F(SozaiShopJourney, RefusesWhatThePlayerCannotPayOrMayNotHave) {
  enterLottery("2025-06-11 12:00", "{'level': 200, 'tolmi': 0}");
  tap("btnBuyTolmi");
  see("所持Ｔが不足しています。");
  tap("OK");
  for (int draw = 0; draw < 5; ++draw) {
    tap("btnBuyKmoney");
    tap("はい");
    takePrize();
    // Draws 0, 1 and 2 yield cards 0, 1 and 2, which fill the dust box. Card 3 comes next and
    // stays out, so that it can be refused as the fourth at the end.
    if (draw < 3) tap(part(draw, "btnToGomi"));
  }
  tap("btnBuyKmoney");
  see("今日はもうKマネーで購入できません。");
  tap("OK");
  PracticeAds::setOutcome(PracticeAds::Outcome::NoFill);
  tap("btnAdVideo");
  see("tfError");
  pass(1s);
  tapAt({480, 320});
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnAdVideo");
  takePrize();
  tap(part(3, "btnToGomi"));
  see("これ以上、ゴミ箱にいれることはできません");
}

TEST_F(SozaiShopJourney, ADrawOnAnotherDeviceRaisesThePriceHere) {
  enterLottery();
  int price = textOf("tfTolmiPrice").toInt();
  // Buys past the running game, with the set and price the server itself gives. The screen keeps
  // the old price until its own purchase is refused.
  QByteArray set = QJsonDocument(player.call("tamvelo/bottaShop getShop").toObject()).toJson();
  player.call("tamvelo/bottaShop buy", QString("[%1, %2, 1]").arg(set).arg(price));
  tap("btnBuyTolmi");
  see("価格が変わりました。");
  tap("OK");
  until([&] { return textOf("tfTolmiPrice").toInt() == 2 * price; });
}

TEST_F(SozaiShopJourney, OutlivesALostLineAndTheTurnOfTheDay) {
  enterLottery("2025-06-11 04:50");
  auto first = reach<SozaiShopScene>();
  // The fault covers every call to the shop, so both the purchase and the reload after it fail,
  // and two alerts have to be closed.
  standIn.fail(500, "bottaShop");
  tap("btnBuyTolmi");
  see("未知のエラーが発生しました。");
  tap("OK");
  see("ぼったくりそざいショップ販売商品の取得に失敗しました");
  tap("OK");
  standIn.behave();
  int price = textOf("tfTolmiPrice").toInt();
  // The purchase must come through although its line is lost, and must count once: the price is 2
  // * price afterwards, not more.
  standIn.drop("bottaShop buy", 3);
  tap("btnBuyTolmi");
  takePrize();
  standIn.behave();
  until([&] { return textOf("tfTolmiPrice").toInt() == 2 * price; });
  tap("btnBuyTolmi");
  takePrize();
  // The first draw cost price and the second 2 * price. A repeated call that was charged again
  // would leave less.
  EXPECT_EQ(player.number("tolmi"), 250000 - 3 * price);

  // From 04:50 this passes 05:00, where the shop's day turns, leaving a little under 24 hours on
  // the new one.
  skip(10min);
  see("今日のそざいが入れ替わったので再読み込みします。");
  tap("OK");
  see("あと23時間");
  EXPECT_NE(Director::runningScene().get(), first.get());
}

}  // namespace
