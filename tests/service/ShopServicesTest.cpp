/*
 * Buys in the daily shop, the shops for K-money and medals, the slot machine and the lottery, and
 * compares the game's shops with the server's. The fixture listens to the signals of the daily
 * shop and the lottery and keeps the last one announced in newShop and newSet. That lets a test
 * see whether a shop was replaced, and whether this happened before the caller got his answer.
 * Much of it is about time: shops and draws belong to a day, and an answer may arrive on the next.
 */
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "quorbi/model/Errors.h"
#include "service/shop/BottaShopService.h"
#include "service/shop/MedalShopService.h"
#include "service/shop/ShopService.h"
#include "service/shop/SlotService.h"
#include "service/shop/VipShopService.h"
#include "support/ServiceTest.h"
#include "zel/time/GameClock.h"

namespace {

using BuyMethod = BottaShopService::BuyMethod;

struct ShopServices : ServiceTest {
  // This and newSet stay null until a shop is announced as changed, so they also answer whether
  // that has happened.
  Ref<Shop> newShop;
  Ref<BottaItems> newSet;

  void onServices() override {
    $shop().sigShopItemChanged.add(quorbi.get(), [this](const Ref<Shop>& s) { newShop = s; });
    $botta().sigShopItemChanged.add(quorbi.get(), [this](const Ref<BottaItems>& s) { newSet = s; });
  }
  // Asks the server directly, past the shop service. Its answer is read into a Shop and written
  // again, so both texts have the same form and can be compared.
  void expectAsOnServer(const Ref<Shop>& shop) {
    EXPECT_EQ(Json::write(shop),
              Json::write(Json::read<Ref<Shop>>(server.call("tamvelo/shop getShop"))));
  }
};

TEST_F(ShopServices, TheDailyShopHoldsSellsAndIsRenewed) {
  startAs("veteran");
  auto shop = must($shop().getShop());
  int first = shop->items[0]->itemInfoId;
  EXPECT_TRUE(must($shop().hold(shop->items[0]))->holdItem());
  EXPECT_TRUE(shop->items[0]->soldOut());
  must($shop().hold(shop->items[1]));
  // A second hold exchanges: the thing held before comes back into the slot that the new one
  // leaves.
  EXPECT_EQ(shop->items[1]->itemInfoId, first);
  expectAsOnServer(shop);

  for (const auto& slot : shop->items) {
    if (!slot->soldOut()) must($shop().buy(slot));
  }
  // Speaks of the ordinary slots alone; the held thing and the one for K-money can still be
  // bought.
  EXPECT_TRUE(shop->soldOut());
  must($shop().buy(shop->holdItem));
  EXPECT_TRUE(kmoneyLog().empty());
  must($shop().buy(shop->kmoneyItem));
  // Things bought with tolmi leave no trace in this log, the one for K-money leaves one line.
  EXPECT_EQ(kmoneyLog().size(), 1);
  expectAsOnServer(shop);
  expectAgreement();

  shop = must($shop().refresh());
  EXPECT_FALSE(shop->soldOut());
  EXPECT_EQ(newShop, shop);

  // Here the new shop comes through the user data service, and the shop service has to announce it
  // all the same.
  shop = must($userData().useFushigi(item<ItemInfoFushigi>("シャッフルチケット"))).shop;
  EXPECT_EQ(newShop, shop);
  must($shop().hold(shop->items[2]));
  expectAsOnServer(shop);
}

TEST_F(ShopServices, YesterdaysShopIsReplacedBeforeTheCallerHears) {
  startAs("veteran", "{'tolmi': 0}");
  auto shop = must($shop().getShop());
  EXPECT_EQ(codeOf($shop().buy(shop->items[0])), Errors::NO_TOLMI);
  // A refusal for lack of tolmi neither replaces the shop nor marks the thing as sold.
  EXPECT_FALSE(newShop || shop->items[0]->soldOut());

  driver.skip(24 * 3600);
  bool wasReplaced = false;
  EXPECT_EQ(codeOf($shop()
                       .buy(shop->items[0])
                       .onError(quorbi.get(), [&] { wasReplaced = static_cast<bool>(newShop); })),
            Errors::SHOP_ITEM_CHANGED);
  ASSERT_TRUE(wasReplaced);
  expectAsOnServer(newShop);

  // Without a shop of its own, the service fetches one first.
  restart();
  must($shop().hold(newShop->items[3]));
  EXPECT_EQ(server.number("own.shop.holdItem.itemInfoId"), newShop->items[3]->itemInfoId);
}

TEST_F(ShopServices, WhatHasTakenTheThingsPlaceIsntBoughtForIt) {
  startAs("veteran");
  auto shop = must($shop().getShop());
  auto seen = shop->items[1];
  // Holding the first thing and then the second puts the first into slot 1. The game knows nothing
  // of it until catchUp().
  for (int i : {0, 1}) {  // on another device
    server.call("tamvelo/shop hold", QString("[%1, %2]").arg(i).arg(shop->items[i]->itemInfoId));
  }
  must($userData().catchUp());
  expectAsOnServer(shop);
  // The slot still has something to sell, but not what the player saw, so the purchase is refused.
  EXPECT_EQ(codeOf($shop().buy(seen)), Errors::SHOP_ITEM_CHANGED);
}

TEST_F(ShopServices, WhatIsBoughtIsWornIfTheCreatureCan) {
  startAs("veteran");
  auto cape = item<ItemInfoEquipment>("ほしくずのマント");
  auto slot = make<ShopItem>();
  slot->itemInfoId = cape->id;
  // The answer is made up, so the cape needn't be in the shop and the three rounds differ in level
  // and wish alone.
  answer("shop buy", "{}");
  // One level too low, then high enough but not wished, then just high enough and wished: only the
  // last one is worn.
  for (auto [level, withEquip, isWorn] : {std::tuple(cape->needLv - 1, true, false),
                                          {cape->needLv, false, false},
                                          {cape->needLv, true, true}}) {
    player().level = level;
    must($shop().buy(slot, withEquip));
    EXPECT_EQ(player().equipments.clothesId == cape->id, isWorn);
    // The game wears it at once, while the server hears of it by a call that needs a moment.
    driver.run(0.1);
    EXPECT_EQ(server.number("equipments.clothesId") == cape->id, isWorn);
  }
}

TEST_F(ShopServices, KmoneyAndMedalsBuyWhatIsOnOffer) {
  // The date is fixed in December, when the winter pack is on offer.
  startAs("veteran", "{}", "2025-12-10T12:00:00+09:00");
  auto vip = must($vipShop().getVipShop());
  EXPECT_EQ(vip->getLineUpItems().front()->productName, "ゲンキウォーター 5本セット");
  auto winterPack = vip->items.back();
  for (int i = 0; i < winterPack->buyableNum; ++i) {
    EXPECT_TRUE(winterPack->buyable());
    must($vipShop().buy(winterPack));
  }
  // A pack bought as often as allowed stays in the line-up and just can't be bought any more.
  EXPECT_TRUE(winterPack->linedUp() && !winterPack->buyable());
  EXPECT_EQ(codeOf($vipShop().buy(winterPack)), Errors::MAX_BUY);
  EXPECT_EQ(server.count("初雪のけっしょう"), 18);

  must($medalShop().buy(must($medalShop().getMedalShop())->items.at(0)));
  EXPECT_EQ(server.count("ししまい"), 1);
  // Three lines, one for each pack; the refused fourth purchase mustn't be logged.
  EXPECT_EQ(kmoneyLog(), QStringList(3, "-50 冬のそざいパック"));

  server.change("{'items': '30002×1'}");
  must($slot().play());
  expectAgreement();
}

TEST_F(ShopServices, TheLotteryCountsItsDraws) {
  startAs("veteran");
  const std::vector<int> prices = Master::miniMaster()->bottaShopPrices;
  auto set = must($botta().getShop());
  EXPECT_TRUE($botta().enableAdVideo());
  set = must($botta().buy(set, BuyMethod::AdVideo)).shop;
  EXPECT_FALSE($botta().enableAdVideo());
  EXPECT_EQ(set->gotItemNum(), 1);

  // Puts the first thing aside, so the draws below have to give the one after it.
  set->items[0].status = BottaItem::InDustBox;
  // Draws once more than there are prices, because the last price stays. With three prices the
  // draws would cost the first, second, third and third again.
  for (size_t i = 0; i <= prices.size(); ++i) {
    auto draw = must($botta().buy(set, BuyMethod::Tolmi));
    EXPECT_EQ(-draw.changes->tolmi.add, prices[std::min(i, prices.size() - 1)]);
    EXPECT_EQ(draw.changes->items.begin()->first, set->items[1].itemInfoId);
    set = draw.shop;
  }
  EXPECT_EQ(set->inDustBoxItemNum(), 1);
  while ($botta().kmoneyRemainingCount() > 0) set = must($botta().buy(set, BuyMethod::Kmoney)).shop;
  EXPECT_EQ(codeOf($botta().buy(set, BuyMethod::Kmoney)), Errors::MAX_BUY);
  EXPECT_EQ(player().kmoney, 550);
  expectAgreement();

  // The last draw of the day is answered on the next.
  int dayBegins = player().bottaShopTolmiCounter.resetHour * 3600;
  int now = GameClock::now().toOffsetFromUtc(9 * 3600).time().msecsSinceStartOfDay() / 1000;
  // Skips to ten seconds before the lottery's day begins. Were that at 5:00 and now 12:00, it
  // would be (18000 - 43200 + 86400) % 86400 - 10 = 61190 seconds. Adding a whole day keeps the
  // remainder from being negative.
  driver.skip((dayBegins - now + 24 * 3600) % (24 * 3600) - 10);
  set = must($botta().getShop());
  // Fifteen seconds are longer than the ten that are left, so the answer comes after the change of
  // day.
  standIn.slow(15, "bottaShop buy");
  must($botta().buy(set, BuyMethod::Tolmi));
  standIn.behave();
  // The late draw belongs to the day before and mustn't raise the new day's price or use up its
  // video.
  EXPECT_EQ($botta().currentTolmiPrice(), prices[0]);
  EXPECT_TRUE($botta().enableAdVideo());
  EXPECT_EQ(codeOf($botta().buy(set, BuyMethod::Tolmi)), Errors::SHOP_ITEM_CHANGED);
  EXPECT_EQ(newSet->dayOfWeek, set->dayOfWeek + 1);

  answer("bottaShop buy", "{}");
  EXPECT_EQ(must($botta().buy(set, BuyMethod::Tolmi)).shop, newSet) << "a draw without a set";
}

}  // namespace
