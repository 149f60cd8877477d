#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/shop/MedalShop.h"
#include "model/shop/VipShop.h"
#include "quorbi/model/Errors.h"
#include "service/CampaignService.h"
#include "service/GiftCodeService.h"
#include "service/MessageService.h"
#include "service/Valentine2018Service.h"
#include "service/activity/AtelierService.h"
#include "service/activity/TravelService.h"
#include "service/activity/WorkService.h"
#include "service/deco/DecoService.h"
#include "service/museum/MuseumService.h"
#include "service/shop/BottaShopService.h"
#include "service/shop/MedalShopService.h"
#include "service/shop/ShopService.h"
#include "service/shop/VipShopService.h"
#include "support/ServiceTest.h"

namespace {

/// The server carries calls out, and their answers come late or never.
struct LostAnswers : ServiceTest {};

TEST_F(LostAnswers, TheRecordIsUpToDateBeforeTheCallerHearsOfIt) {
  startAs("veteran");
  Ref<UserData> record = UserData::viewer();
  std::vector<int> awarded;
  record->sigChangeValues.add(
      quorbi.get(), [&](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
        awarded.insert(awarded.end(), changes->achievedCerts.begin(), changes->achievedCerts.end());
      });
  server.change("{'own': {'counter': {'bathSelf': 1000}}}");
  standIn.drop("updateMessage");
  QString seenByCaller;
  auto greeting = $userData().updateMessage("やあ");
  // Taken inside the handler, because after wait() the record might have caught up anyway. The
  // call is heard of as failed, but the record must already show that it was done.
  greeting.onError(quorbi.get(), [&] { seenByCaller = player().message; });
  EXPECT_FALSE(wait(greeting));
  EXPECT_EQ(seenByCaller, "やあ");
  EXPECT_EQ(awarded.size(), 1u) << "nobody else would tell him of it";
  EXPECT_EQ(UserData::viewer(), record) << "all screens follow this one";
  EXPECT_FALSE(UserDataService::deeds->missedAnswer);
  expectAgreement();
}

TEST_F(LostAnswers, SoIsWhatTheRecordDoesntHold) {
  standIn.changeRules({{"valentine", "running"}});
  startAs("veteran");
  auto shop = must($shop().getShop());
  auto layouts = must($deco().getLayouts());
  must($v2018().init());
  // As if the answers to these had got lost.
  server.call("tamvelo/shop buy", QString("[0, %1, false]").arg(shop->items[0]->itemInfoId));
  server.call("tamvelo/deco deleteLayout", "[false, -1, 0]");
  server.change("{'own': {'valentine': {'exp': 7}}}");
  standIn.drop("updateMessage");
  bool isKnown = false;
  auto greeting = $userData().updateMessage("やあ").onError(quorbi.get(), [&] {
    // shop and layouts were fetched before the loss, so they must be brought up to date in place,
    // and by the moment the caller hears of the failure.
    isKnown = shop->items[0]->soldOut() && !layouts->layouts[0] && $v2018().data()->exp == 7;
  });
  EXPECT_FALSE(wait(greeting));
  EXPECT_TRUE(isKnown);
}

TEST_F(LostAnswers, WhatMustNotBeDoneTwiceHasSucceeded) {
  // The trip ended a minute ago with a bag of size 1 and four candidates. expandGiftBagSize makes
  // it 2, so that comeHome can take found[0] and found[3] along; these two calls must stay in this
  // order.
  startAs(
      "veteran",
      "{'items': 'はぐるま×9 ドーナツ×2', 'hungry': 5, 'travel': {'travelInfoId': 1, 'giftBagSize': 1, "
      "'endDate': '-1m', 'giftCandidates': ['@かいがら', '@どんぐり', '@さとう', '@いと']}}");
  auto castle = must($medalShop().getMedalShop());
  auto shop = must($shop().getShop());
  auto lottery = must($botta().getShop());
  const int gear = server.itemId("はぐるま");
  auto endlessFood = Master::getItemInfoById(0).as<ItemInfoFood>();
  auto comeHome = [] {
    const std::vector<int> found = player().travel.giftCandidates;
    return $travel().completeTravel({found[0], found[3]}, found[1], found[2]);
  };
  const std::vector<std::pair<const char*, std::function<AnyFuture()>>> calls{
      {"medalShop buy", [&] { return $medalShop().buy(castle->items.at(0)); }},
      {"bottaShop buy", [&] { return $botta().buy(lottery, BottaShopService::BuyMethod::Kmoney); }},
      {"shop buy", [&] { return $shop().buy(shop->items[0]); }},
      {"shop hold", [&] { return $shop().hold(shop->items[1]); }},
      {"freeTolmi", [] { return $userData().freeTolmi(); }},
      {"expandHideBannerExpire", [] { return $userData().expandHideBannerExpire(); }},
      {"friendPointRecovery", [] { return $userData().friendPointRecovery(); }},
      {"giftCode activate", [] { return $giftCode().activate("KOUBOU"); }},
      {"replaceGiftCandidate", [] { return $travel().replaceGiftCandidate(); }},
      {"expandGiftBagSize", [] { return $travel().expandGiftBagSize(); }},
      {"completeTravel", comeHome},
      {"userData eat", [this] { return $userData().eat(item<ItemInfoFood>("ドーナツ")); }},
      {"userData eat", [=] { return $userData().eat(endlessFood); }},
      {"startWork2", [] { return $work().startWork(*Master::getWorkInfoById(1)); }},
      {"discardMaterials", [=] { return $atelier().discardMaterials({gear}); }},
      {"museum donate", [=] { return $museum().donate({gear, gear}); }}};
  for (const auto& [name, make] : calls) {
    // A call that never got through is told as failed and mustn't leave anything behind that could
    // be taken for a success. Then three answers are lost, and the call has to end well while it
    // counts once.
    standIn.fail(500, name);
    EXPECT_FALSE(wait(make().withoutValue())) << name << " never reached the server";
    standIn.behave();
    standIn.drop(name, 3);
    EXPECT_TRUE(wait(make().withoutValue())) << name;
    standIn.behave();
    expectAgreement();
  }
  EXPECT_TRUE(shop->items[0]->soldOut() && shop->items[1]->soldOut());
  must($shop().buy(shop->holdItem));
  // The same hold succeeded in the loop, but its item has been bought since. So this failure
  // mustn't be taken for that success.
  standIn.fail(500, "shop hold");
  EXPECT_FALSE(wait($shop().hold(shop->items[1]))) << "the one put aside before is sold";
  // One donation of two gears was carried out. Counted again with a repeated call it would be 4.
  EXPECT_EQ(player().getMuseumDonation(*Master::getItemInfoById(gear))->num, 2);
}

TEST_F(LostAnswers, WhatIsTriedAgainAfterALongSilenceHappensOnce) {
  startAs("veteran", "{'items': 'はぐるま×9 シャッフルチケット×3'}");
  auto castle = must($medalShop().getMedalShop());
  auto lottery = must($botta().getShop());
  auto ticket = Master::getItemInfoById(ItemInfoFushigi::ID_SHUFFLE_TICKET).as<ItemInfoFushigi>();
  const int gear = server.itemId("はぐるま");
  const std::vector<std::pair<const char*, std::function<AnyFuture()>>> calls{
      {"medalShop buy", [&] { return $medalShop().buy(castle->items.at(0)); }},
      {"useFushigi", [&] { return $userData().useFushigi(ticket); }},
      {"museum donate", [=] { return $museum().donate({gear}); }},
      {"bottaShop buy",
       [=] { return $botta().buy(lottery, BottaShopService::BuyMethod::Kmoney); }}};
  for (const auto& [name, make] : calls) {
    // The first try is done but heard of as failed. The second is taken for the first and leaves
    // the items as they are, and the third, after a success, is a new wish and changes them.
    standIn.drop();
    EXPECT_FALSE(wait(make().withoutValue())) << name;
    standIn.behave();
    QJsonObject before = server.record();
    EXPECT_TRUE(wait(make().withoutValue())) << name;
    EXPECT_EQ(server.record()["items"], before["items"]) << name;
    EXPECT_TRUE(wait(make().withoutValue())) << name;
    EXPECT_NE(server.record()["items"], before["items"]) << name << " is wanted again";
    expectAgreement();
  }
}

TEST_F(LostAnswers, AFailureIsNotTakenForAnEarlierSuccess) {
  startAs("veteran", "{'items': 'はぐるま×9', 'kmoney': 5000}");
  auto goods = must($vipShop().getVipShop());
  auto castle = must($medalShop().getMedalShop());
  const int gear = server.itemId("はぐるま");
  using Make = std::function<AnyFuture()>;
  // The first of each pair is done with its answer lost, the second never gets through. They can
  // lie close together, like two goods of one shop or the same gear given up in two ways, and
  // still the success of one mustn't be taken for the other's.
  const std::vector<std::tuple<Make, const char*, Make>> pairs{
      {[&] { return $vipShop().buy(goods->items.at(0)); }, "vipShop2 buy",
       [&] { return $vipShop().buy(goods->items.at(1)); }},
      {[&] { return $medalShop().buy(castle->items.at(0)); }, "giftCode",
       [] { return $giftCode().activate("KOUBOU"); }},
      {[=] { return $atelier().discardMaterials({gear}); }, "museum donate",
       [=] { return $museum().donate({gear}); }}};
  for (const auto& [done, name, undone] : pairs) {
    standIn.drop();
    EXPECT_FALSE(wait(done().withoutValue()));
    standIn.behave();
    standIn.fail(500, name);
    EXPECT_FALSE(wait(undone().withoutValue())) << name;
    standIn.behave();
    must($userData().catchUp());  // sooner than by itself
    expectAgreement();
  }

  standIn.drop();
  EXPECT_FALSE(wait($museum().donate({gear})));
  standIn.behave();
  beginNextRun();
  must($userData().getSelf());
  must($atelier().discardMaterials({gear}));
  const int had = server.count("はぐるま");
  must($museum().donate({gear}));
  // had is counted after the discarding and before the second donation. Were that one taken for
  // the lost one, the count would stay at had.
  EXPECT_EQ(server.count("はぐるま"), had - 1) << "the record was loaded anew since the lost one";
}

/// Where the game meets a line that is as good as before.
TEST_F(LostAnswers, ADeedOutlastsABadLine) {
  startAs("veteran", "{'tolmi': 100000}");
  auto shop = must($shop().getShop());
  // How the line goes bad, the seconds that the game runs on it, and the seconds that it then
  // sleeps with the line good again. The purchase is begun once and has to end well by itself.
  // Each round takes another item, so soldOut() speaks of that round alone.
  const std::vector<std::tuple<const char*, std::function<void()>, double, double>> lines{
      {"a lift without a net", [this] { standIn.drop(); }, 3, 0},
      {"another net", [this] { standIn.slow(1000); }, 50, 0},
      {"a phone that slept", [this] { standIn.slow(1000); }, 1, 300}};
  for (size_t i = 0; i < lines.size(); ++i) {
    const auto& [name, break_, run, sleep] = lines[i];
    break_();
    auto bought = $shop().buy(shop->items[i]);
    driver.run(run);
    standIn.behave();
    driver.skip(sleep);
    EXPECT_TRUE(wait(bought)) << name;
    EXPECT_TRUE(shop->items[i]->soldOut()) << name;
    expectAgreement();
  }
}

/// One answer doesn't come for a minute, and the line is as good as before.
TEST_F(LostAnswers, AnAnswerAfterASilentMinuteCountsOnce) {
  startAs("veteran", "{'tolmi': 100000}");
  auto draw = [this] {
    return $botta().buy(must($botta().getShop()), BottaShopService::BuyMethod::Tolmi);
  };
  standIn.slow(1000, "bottaShop buy");
  auto drawn = draw();
  driver.run(50);
  standIn.behave();
  must(drawn);
  // The counter shows one draw after the silence, and the next draw mustn't be taken for this one.
  EXPECT_EQ(player().bottaShopTolmiCounter.get(), 1);
  EXPECT_TRUE(wait(draw())) << "at the next price";

  // So does one that he has tried again.
  auto daily = Master::getLoginCampaign(2);
  standIn.drop("stamp");
  EXPECT_FALSE(wait($campaign().stamp(daily)));
  standIn.behave();
  int days = 0;
  auto stamped = $campaign().stamp(daily);
  // Read at the moment the caller hears of it, when the record must be right already. The stamp
  // was carried out the first time, so counting the second try as well would give 2.
  stamped.then(quorbi.get(), [&] { days = player().getOrNullLoginStamp(*daily)->days; });
  must(stamped);
  EXPECT_EQ(days, 1) << "what the sheet shows";
}

/// Both devices change it, and this one hears of the other's part before its own answer comes.
TEST_F(LostAnswers, AnAmountIsRightWhenHisOtherDeviceChangesItToo) {
  startAs("veteran", "{'tolmi': 1000}");
  server.change("{'tolmi': 5000}");
  must($userData().catchUp());
  auto shop = must($shop().getShop());
  standIn.slow(6, "shop buy");
  auto bought = $shop().buy(shop->items[0]);
  driver.run(1);
  // With a price of p the server goes from 5000 to 5000 - p and then, by the other device, to 5010
  // - p. The record catches up with that before the answer comes; taking the price off again would
  // show 5010 - 2p.
  server.change(QString("{'tolmi': %1}").arg(server.number("tolmi") + 10).toUtf8());
  must($userData().catchUp());
  must(bought);
  EXPECT_EQ(player().tolmi, server.number("tolmi"));
}

TEST_F(LostAnswers, TheSameTriedAgainShortlyAfterIsKnown) {
  startAs("veteran");
  auto castle = must($medalShop().getMedalShop());
  auto buys = [&](int index) {
    return bool(wait($medalShop().buy(castle->items.at(index)).within(20)));
  };
  auto things = [this] { return QJsonValue(server.record()["items"]); };
  standIn.drop();
  EXPECT_FALSE(buys(0));
  standIn.behave();
  const QJsonValue afterTheFirst = things();
  // The record can't catch up, so the first purchase stays in doubt while another one succeeds.
  // Trying it again is still taken for the first, and the things stay as they were after both.
  standIn.fail(500, "getSelf");
  EXPECT_TRUE(buys(1)) << "the record needn't be known for that";
  const QJsonValue afterBoth = things();
  EXPECT_NE(afterBoth, afterTheFirst);
  EXPECT_TRUE(buys(0));
  EXPECT_EQ(things(), afterBoth);
  standIn.behave();
  must($userData().catchUp());
  expectAgreement();

  standIn.drop();
  EXPECT_FALSE(buys(0));
  standIn.behave();
  must($userData().catchUp());
  // The record has caught up and two minutes have passed, so the same call is no longer taken for
  // the lost one.
  driver.skip(120);
  const QJsonValue seen = things();
  EXPECT_TRUE(buys(0));
  EXPECT_NE(things(), seen) << "he wants another one";
}

TEST_F(LostAnswers, ARefusalDoesntMakeItAnother) {
  startAs("veteran");
  auto castle = must($medalShop().getMedalShop());
  auto buys = [&] { return bool(wait($medalShop().buy(castle->items.at(0)))); };
  standIn.drop();
  EXPECT_FALSE(buys());
  // The server has done it once by now. The refusal that follows tells nothing of the first try,
  // so the third is still taken for it and the items don't change.
  const QJsonValue once = server.record()["items"];
  standIn.behave();
  standIn.trouble(refusal(Errors::GENERAL), "medalShop buy");
  EXPECT_FALSE(buys());
  standIn.behave();
  EXPECT_TRUE(buys());
  EXPECT_EQ(server.record()["items"], once);
}

TEST_F(LostAnswers, WhatHeHasUndoneSinceIsWantedAnew) {
  startAs("veteran");
  auto job = Master::getWorkInfoById(1);
  standIn.drop("startWork2");
  EXPECT_FALSE(wait($work().startWork(*job)));
  standIn.behave();
  ASSERT_TRUE(player().isWorking());
  must($work().cancelWork());
  // The same call as the lost one. Taken for its repetition, it would succeed without a job on the
  // server, and workInfoId would be 0.
  must($work().startWork(*job));
  EXPECT_TRUE(server.number("work.workInfoId") != 0);
}

TEST_F(LostAnswers, ALargerBagIsPaidOnceWhateverHeMakesMeanwhile) {
  startAs("veteran", "{'maxMaterialNum': 30, 'freeKmoney': 500,"
                     " 'makeItem': {'recipeId': 16001, 'endDate': '-1m'}}");
  standIn.drop("expandMaxMaterialNum");
  EXPECT_FALSE(wait($atelier().expandMaxMaterialNum()));
  standIn.behave();
  // Taken when the lost call has already been paid. What he completes in between changes the
  // record, and still the second try mustn't cost anything.
  const qint64 left = server.number("kmoney");
  must($atelier().completeMakeItem());
  must($atelier().expandMaxMaterialNum());
  EXPECT_EQ(server.number("kmoney"), left);
}

/// His other device has earned something.
TEST_F(LostAnswers, NothingKeepsTheRecordAway) {
  startAs("veteran");
  standIn.slow(1000, "updateMessage");
  auto silent = $userData().updateMessage("やあ");
  driver.run(1);
  standIn.behave();
  server.change("{'tolmi': 5000}");
  double before = Clock::now();
  // There is no trip to cancel, so the call is refused, and a refusal makes the game fetch the
  // record.
  EXPECT_EQ(codeOf($travel().cancelTravel()), Errors::NOT_TRAVELING);
  EXPECT_LT(Clock::now() - before, 2000) << "one silent call doesn't hold up what others tell";
  must(silent);
  driver.run(1);
  EXPECT_EQ(player().tolmi, 5000);

  standIn.drop("getSelf");
  EXPECT_EQ(codeOf($travel().cancelTravel()), Errors::NOT_TRAVELING);
  standIn.behave();
  server.change("{'tolmi': 7000}");
  // Nobody makes a call here; the game has to fetch the missed record by itself within these
  // eleven seconds.
  driver.run(11);
  EXPECT_EQ(player().tolmi, 7000) << "the server can be reached again";

  must($shop().getShop());
  standIn.slow(6, "getShop");  // which is fetched too
  $userData().catchUp();
  driver.run(1);
  // The catch-up under way asked for its record before this change and still waits for the shop.
  // The refusal comes later, so it needs a record that is fetched later too.
  server.change("{'tolmi': 9000}");
  EXPECT_EQ(codeOf($travel().cancelTravel()), Errors::NOT_TRAVELING);
  EXPECT_EQ(player().tolmi, 9000) << "the record before was too old";
}

/// By a link, or another sign-in.
TEST_F(LostAnswers, WhatIsUnderWayWhenTheGameStartsAnewCountsOnce) {
  startAs("veteran", "{'tolmi': 100000}");
  auto shop = must($shop().getShop());
  standIn.slow(20, "shop buy");
  auto bought = $shop().buy(shop->items[0]);
  driver.run(1);
  beginNextRun();
  // The new run loads its record while the purchase of the former one is still without an answer.
  // When that comes, the price must have been taken off once between the two, not twice.
  must($userData().getSelf());
  must($userData().freeTolmi());
  must(bought);
  driver.run(1);
  expectAgreement();
}

TEST_F(LostAnswers, AGiftIsFoundThoughTheBagWasCountedMeanwhile) {
  startAs("veteran", "{'items': 'はぐるま×9 いと×9'}");
  // The first answer is lost and the next one takes twelve seconds. In between another deed
  // changes the bag, and the donation must still be recognised as done.
  standIn.drop("museum donate", 1);
  standIn.slow(12, "museum donate");
  auto donated = $museum().donate({server.itemId("はぐるま")});
  driver.run(1);
  must($atelier().discardMaterials({server.itemId("いと")}));
  EXPECT_TRUE(wait(donated)) << "he would give another one";
  expectAgreement();
}

TEST_F(LostAnswers, WhatIsDoneWhileTheRecordIsOnItsWayStays) {
  startAs("veteran");
  const int gear = server.itemId("はぐるま");
  must($userData().wishItems({gear}));
  // The record on its way was asked for before the wish is removed, so it still holds it and
  // mustn't bring it back when it arrives.
  standIn.slow(5, "getSelf");
  auto record = $userData().catchUp();
  driver.run(1);
  must($userData().removeWish(Master::getItemInfoById(gear)));
  must(record);
  EXPECT_EQ(std::ranges::count(player().wishItemIds, gear), 0);

  record = $userData().catchUp();
  driver.run(1);
  server.change("{'tolmi': 7}");
  standIn.behave();
  must($userData().catchUp());
  must(record);
  EXPECT_EQ(player().tolmi, 7) << "a later record has overtaken it";
}

TEST_F(LostAnswers, WhatIsDoneWhileAnyAnswerIsOnItsWayStays) {
  startAs("veteran",
          "{'travel': {'travelInfoId': 1, 'giftBagSize': 1, 'endDate': '+1s', "
          "'giftCandidates': ['@かいがら', '@どんぐり', '@さとう']}}");
  auto sora = must($userData().getOther("sora"));
  auto gear = item("はぐるま");
  using Make = std::function<AnyFuture()>;
  // The question whose answer is held up, how it is asked, what he does meanwhile, and what must
  // stay true. The last two rows belong in this order, since the wish that one makes is taken back
  // by the other.
  const std::vector<std::tuple<const char*, Make, Make, std::function<bool()>>> cases{
      {"getTravel", [] { return Futures::delayed(2); },  // its end brings the question
       [] { return $travel().expandGiftBagSize(); },
       [] { return player().travel.giftBagSize == 2; }},
      {"getFriends", [] { return $userData().getFriends(); },
       [=] { return $userData().removeFriend(sora); }, [] { return !player().isFriend("sora"); }},
      {"getWishItems", [] { return $userData().syncWishItems(UserData::viewer()); },
       [=] { return $userData().wish(gear); }, [=] { return bool(player().getWishItem(gear)); }},
      {"getSelf", [] { return $userData().getSelf(); },
       [=] { return $userData().removeWish(gear); }, [=] { return !player().getWishItem(gear); }}};
  for (const auto& [question, ask, act, stays] : cases) {
    standIn.slow(20, question);
    ask();
    driver.run(3);
    must(act().withoutValue());
    EXPECT_TRUE(stays()) << question;
    // Long enough for the answer, twenty seconds late, to arrive. It was asked for before the deed
    // and mustn't undo it.
    driver.run(60);
    EXPECT_TRUE(stays()) << question;
    standIn.behave();
  }
}

TEST_F(LostAnswers, WhatGetsLostWhileTheRecordIsOnItsWayStaysInDoubt) {
  startAs("veteran");
  auto castle = must($medalShop().getMedalShop());
  auto buys = [&] { return bool(wait($medalShop().buy(castle->items.at(0)))); };
  standIn.slow(5, "getSelf");
  auto record = $userData().catchUp();
  driver.run(1);
  standIn.drop("medalShop buy");
  standIn.fail(500, "getSelf");
  EXPECT_FALSE(buys());
  // This record was asked for before the purchase and doesn't show it. It arrives after the loss
  // and mustn't settle that nothing was bought, or the second try would cost medals again.
  wait(record);
  standIn.behave();
  const int medals = server.number("medal");
  EXPECT_TRUE(buys());
  EXPECT_EQ(server.number("medal"), medals) << "it was bought the first time";
}

TEST_F(LostAnswers, ALetterAndAStampAreSentOnce) {
  startAs("veteran");
  auto to = must($userData().getOther("sora"));
  must($message().updateAgreeMonitoring(true));
  size_t before = must($message().getSentMessages()).size();
  standIn.drop("sendMessage", 1);
  must($message().sendMessage(to, "やあ"));
  const Messages sent = must($message().getSentMessages());
  EXPECT_EQ(sent.size(), before + 1);

  standIn.drop("sendStamp", 1);
  must($message().sendStamp(sent.front(), Master::getStampInfoById(1)));
  EXPECT_EQ(must($message().getSentMessages()).front()->replies.size(), 1u);

  // He may want the same once more.
  must($message().sendMessage(to, "やあ"));
  must($message().sendStamp(sent.front(), Master::getStampInfoById(1)));
  EXPECT_EQ(must($message().getSentMessages()).size(), before + 2);
  EXPECT_EQ(must($message().getSentMessages()).at(1)->replies.size(), 2u);

  // Nobody answered for longer, and he tries all of them again.
  auto sendsBoth = [&] {
    bool isFirst = bool(wait($message().sendMessage(to, "いち")));
    // wait() stands on the left of the condition, so the second letter is sent even when the first
    // has failed.
    return bool(wait($message().sendMessage(to, "に"))) && isFirst;
  };
  standIn.drop();
  EXPECT_FALSE(sendsBoth());
  standIn.behave();
  EXPECT_TRUE(sendsBoth());
  // Four more than at the start: two with the same words, and one each of the last two, though he
  // sent each of those twice.
  EXPECT_EQ(must($message().getSentMessages()).size(), before + 4);
}

TEST_F(LostAnswers, AFirstNameStaysUntilTheServerHasIt) {
  startAs("new");
  standIn.fail(500, "updatePomulName");
  EXPECT_FALSE(wait($userData().giveFirstName(&UserData::pomulName, "もち")));
  EXPECT_EQ(player().pomulName, "もち") << "the record has caught up";
  // The server's record has no name yet and mustn't wipe out the one he has given. Later the game
  // sends it by itself, without another call from here.
  must($userData().getSelf());
  EXPECT_EQ(player().pomulName, "もち");
  standIn.behave();
  driver.run(21);
  EXPECT_EQ(server.text("pomulName"), "もち");
}

TEST_F(LostAnswers, ALateOneStillTellsOfItsLevel) {
  startAs("veteran", "{'level': 5, 'exp': 99, 'hungry': 5}");
  const QJsonObject before = standIn.state();
  for (bool isLost : {false, true}) {
    standIn.behave();
    standIn.setState(before);
    restart();
    std::vector<int> told;
    player().sigChangeValues.add(quorbi.get(),
                                 [&](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
                                   if (changes->level.isChanged())
                                     told.push_back(changes->level.current);
                                 });
    if (isLost) standIn.drop("userData eat", 1);
    standIn.slow(12, "userData eat");
    auto meal = $userData().eat(item<ItemInfoFood>("ドーナツ"));
    driver.run(1);
    // The meal has brought him to level 6 on the server. The record holds that back until the
    // meal's own answer comes, so that the new level is told once, neither missed nor repeated.
    must($userData().catchUp());
    EXPECT_EQ(player().level, 5) << "the record comes between his own changes";
    must(meal);
    EXPECT_EQ(told, std::vector{6});
  }
}

TEST_F(LostAnswers, ACertificateIsToldOnceThoughHeTriesAgain) {
  startAs("veteran", "{'medal': 300}");
  auto castle = must($medalShop().getMedalShop());
  server.change("{'own': {'counter': {'bathSelf': 1000}}}");
  size_t told = 0;
  player().sigChangeValues.add(quorbi.get(),
                               [&](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
                                 told += changes->achievedCerts.size();
                               });
  for (int i : {0, 1}) {
    standIn.drop("medalShop buy");
    EXPECT_FALSE(wait($medalShop().buy(castle->items[i])));
    standIn.behave();
    // Gives the record time to catch up by itself after the loss. The certificate may be told of
    // in the first round, but not again in the second or with the last purchase.
    driver.run(12);
  }
  must($medalShop().buy(castle->items[0]));
  EXPECT_EQ(told, 1u);
}

TEST_F(LostAnswers, ALateOneDoesntBringBackWhatIsSpent) {
  startAs("veteran", "{'tolmi': 10000, 'items': 'はぐるま×9 しょうじ×1'}");
  auto shop = must($shop().getShop());
  // The gift is counted on the server before the two purchases, but its answer comes after them.
  // The older amounts in it mustn't replace the newer ones.
  standIn.slow(25, "freeTolmi");
  auto gift = $userData().freeTolmi();
  driver.run(1);
  must($shop().buy(shop->items[0]));
  must($shop().buy(shop->items[1]));
  must(gift);
  expectAgreement();

  standIn.slow(25, "equip2");
  auto former = $userData().equip(item<ItemInfoEquipment>("しょうじ"));
  driver.run(1);
  standIn.behave();
  must($userData().equip(Master::getItemInfoById(4000).as<ItemInfoEquipment>()));
  must(former);
  EXPECT_EQ(player().equipments.wallId, server.number("equipments.wallId"));

  // Nor when the record has caught up while it was on its way.
  const int gear = server.itemId("はぐるま");
  standIn.slow(25, "discardMaterials");
  auto discarded = $atelier().discardMaterials({gear});
  driver.run(1);
  // The lost answer makes the record catch up, with the discarded gear already gone. The late
  // answer to the discarding mustn't take it off again, nor bring back the one donated since.
  standIn.drop("updateMessage");
  EXPECT_FALSE(wait($userData().updateMessage("やあ")));
  must($museum().donate({gear}));
  must(discarded);
  expectAgreement();
}

}  // namespace
