
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "model/shop/Shop.h"
#include "platform/device/PushService.h"
#include "quorbi/model/Errors.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "support/LinkTest.h"
#include "support/World.h"
#include "zel/util/DeviceUtil.h"

namespace {

// In seconds, the unit driver.run() is given.
constexpr double Minute = 60;

// Permission can be changed in the middle of a test through isAllowed. requestAuthorisation()
// doesn't call back, so code that waited for its answer would wait for good.
struct AllowingPhone : PushService {
  bool isAllowed = true;
  void start(const Setup&) override {}
  Status status() const override { return isAllowed ? Status::Authorised : Status::Denied; }
  void requestAuthorisation(std::function<void(Status)>) override {}
  void registerDevice(std::function<void(const QString&)> onToken,
                      std::function<void(const QString&)>) override {
    // The token goes through Clock::next, so it doesn't arrive while registerDevice() is still
    // running. Its value comes back as the ":1" at the end of the entry in the token map.
    Clock::next(this, [onToken] { onToken("1"); });
  }
};

/// A new player on a summer's day, with the server's own items. Whatever may happen does.
struct PlayTest : LinkTest {
  Ref<UserDataService> service;

  PlayTest() {
    // The date comes first, so that connecting and the first record fall on it. Master has to be
    // filled before a test calls item(), which looks items up there.
    setDate("2021-07-20T15:00:00+09:00");
    standIn.changeRules({{"luck", 0}});
    service = Services::init(setting)->userDataService;
    quorbi = Quorbi::current();
    wait(quorbi->connect());
    Master::set(*ItemInfoManager::parse(table("itemInfo2")));
    load();
  }

  // Moves the device's clock and the server's together; a test that moves Clock alone makes them
  // disagree. The texts carry +09:00, so the day is Japan's wherever the tests run.
  void setDate(const char* text) {
    QDateTime date = QDateTime::fromString(text, Qt::ISODate);
    Clock::setDate(date);
    standIn.setDate(date);
  }
  QByteArray table(const QString& name) {
    return *wait(Futures::loadByteArray(standIn.url("/_rest/tamvelo/master/" + name + "/1")));
  }
  Ref<UserData> load() { return *wait(service->getSelf()); }
  // Looks the record up at each call, so an expectation after load() reads the one that is current
  // then.
  const UserData& player() { return *service->viewerData(); }
  template <class T = ItemInfo>
  static Ref<T> item(int id) {
    return Master::getItemInfoById(id).as<T>();
  }
  /// What the server has in mind of the player, apart from when it last heard of him.
  QJsonObject remembered() {
    // Calling by name through QuorbiRpc gives the reply as plain JSON, so two of them can be
    // compared whole, with fields the client doesn't read.
    QJsonObject record = wait(service->QuorbiRpc::call<QJsonValue>("getSelf"))->toObject();
    record.remove("accessed");
    return record;
  }
  // Passes arguments on as they are, so a test can send what the typed methods wouldn't take, such
  // as text for an item's number.
  template <class... Args>
  int refusalOf(const QString& method, const Args&... args) {
    return codeOf(service->QuorbiRpc::call(method, args...));
  }
};

TEST_F(PlayTest, LivesAFirstDay) {
  EXPECT_EQ(player().level, 1);
  Ref<ChangeValues> meal = *wait(service->eat(item<ItemInfoFood>(0)));
  // A new player's hungry is 15, so 15 + 30 makes the 45 below.
  EXPECT_EQ(meal->hungry.add, 30);
  EXPECT_EQ(player().hungry, 45);
  EXPECT_TRUE(meal->achievedCerts.empty()) << "certificates wait until the opening is over";

  Ref<ChangeValues> stroke = *wait(service->stroke());
  EXPECT_EQ(player().level, 2);
  EXPECT_EQ(stroke->exp.add, 99) << "all that was gained, though the meter begins anew";
  EXPECT_EQ(codeOf(service->stroke()), Errors::STROKE_INTERVAL_ERROR);

  auto others = *wait(service->getStrokeable(30, true));
  // The loop takes ten of these and later steps take the first three again; with fewer, the
  // indexes would run past the end.
  ASSERT_GE(others.size(), 10);
  EXPECT_TRUE(others[0]->isLightData());
  for (int i = 0; i < 10; ++i) {
    ASSERT_TRUE(wait(service->stroke(others[i])));
    EXPECT_FALSE(others[i]->relationship->isStrokeable());
    EXPECT_GT(others[i]->relationship->favo, 0);
  }
  EXPECT_EQ(player().strokePower, 0);
  // Ten strokes of others leave mile at 5, so the daily count stops at five. That is why the
  // stroke at 23:59 further down brings nothing.
  EXPECT_EQ(player().mile, 5) << "so many strokes a day bring one";
  EXPECT_EQ(service->viewerData()->strokeMileCounter.get(), 5);
  auto tekipomul = *wait(service->getOther(UserData::ID_TEKIPOMUL));
  EXPECT_EQ(codeOf(service->stroke(tekipomul)), Errors::NO_STROKE_POWER);

  // One point of power returns every three minutes, and five seconds are to spare. The next 12
  // minutes bring 12 / 3 = 4 more, which makes 5, and the hour after that fills the meter only up
  // to its maximum.
  driver.run(3 * Minute + 5);
  EXPECT_EQ(player().strokePower, 1);
  // Kept to compare with below: from 1 to 5 the client counts by itself, so the number of requests
  // must not grow, and yet the server must arrive at the same 5.
  int asked = standIn.seen("tamvelo/userData getStrokePower");
  EXPECT_GE(asked, 1) << "at 0 only the server knows";
  driver.run(12 * Minute);
  EXPECT_EQ(player().strokePower, 5);
  EXPECT_EQ(standIn.seen("tamvelo/userData getStrokePower"), asked);
  EXPECT_EQ(remembered()["strokePower"].toInt(), 5);
  driver.run(60 * Minute);
  EXPECT_EQ(player().strokePower, player().maxStrokePower);

  // One minute before midnight in Japan, so the two minutes run below cross into the next day. The
  // counter then starts again at 1, both in the client and in the record loaded afresh.
  setDate("2021-07-20T23:59:00+09:00");
  wait(service->stroke(tekipomul));
  EXPECT_EQ(player().mile, 5);
  driver.run(2 * Minute);
  wait(service->stroke(others[0]));
  EXPECT_EQ(player().mile, 6) << "a new day has begun in Japan";
  EXPECT_EQ(service->viewerData()->strokeMileCounter.get(), 1);
  EXPECT_EQ(load()->strokeMileCounter.get(), 1);

  // The stroke's answer is held back so that getSelf(), sent a second later, overtakes it. The
  // record it brings already counts the stroke, so the late answer must not be added again: mile
  // goes from 6 to 7, not to 8.
  standIn.slow(5, "strokeOther");
  auto late = service->stroke(others[1]);
  driver.run(1);
  ASSERT_TRUE(wait(service->getSelf()));
  ASSERT_TRUE(wait(late));
  EXPECT_EQ(player().mile, 7);
  EXPECT_EQ(service->viewerData()->strokeMileCounter.get(), 2) << "the record had it already";

  // Only the device's clock moves, and the record is loaded while it is an hour ahead. The next
  // stroke then happens at an earlier device time than the load, and the counter must still go
  // from 2 to 3.
  Clock::setDate(Clock::date().addSecs(3600));
  load();
  Clock::setDate(Clock::date().addSecs(-3600));
  ASSERT_TRUE(wait(service->stroke(others[2])));
  EXPECT_EQ(service->viewerData()->strokeMileCounter.get(), 3) << "the device's clock was ahead";
}

TEST_F(PlayTest, AsksOnceForStrokePowerAfterALongSleep) {
  ASSERT_TRUE(wait(service->stroke(*wait(service->getOther("aoi")))));
  driver.run(4 * Minute);
  // Set by hand in the client alone, because it is at 0 that the client asks the server for the
  // power.
  service->viewerData()->strokePower = 0;
  // Also starts the count of seen calls anew, so the 2 expected below are those made after the
  // sleep.
  standIn.behave();
  // The clock jumps in one move instead of running, as when a device sleeps. Six hours hold 120
  // steps of three minutes, but they must lead to a single question, repeated once because the
  // tokens have run out.
  Clock::moveTo(Clock::now() + 6 * Hour);
  driver.run(1);
  driver.settle();
  EXPECT_EQ(standIn.seen("tamvelo/userData getStrokePower"), 2) << "again with new tokens";
  EXPECT_EQ(player().strokePower, player().maxStrokePower);
}

TEST_F(PlayTest, IsRefusedWhatIsNotHis) {
  wait(service->eat(item<ItemInfoFood>(0)));
  // Compared with the record at the end: a refused call must leave nothing behind, not even a part
  // of what it asked for.
  QJsonObject before = remembered();
  auto talk = [](auto change) {
    auto update = make<UpdateValues>();
    change(*update);
    return update->toText();
  };
  QString honest = talk([](UpdateValues& update) { update.tolmi = 100; });
  EXPECT_EQ(refusalOf("eat", 1), Errors::NO_ITEM);
  EXPECT_EQ(refusalOf("eat", 1000), Errors::GENERAL) << "clothes";
  // In JSON-RPC this code means invalid parameters, so the call is turned away for its type before
  // any item is looked up.
  EXPECT_EQ(refusalOf("eat", "__proto__"), -32602) << "no number";
  EXPECT_EQ(refusalOf("equip2", QJsonObject{{"itemInfoId", 1013}}), Errors::NO_ITEM);
  EXPECT_EQ(refusalOf("useFushigi", 20002, true), Errors::GENERAL) << "not without the item";
  EXPECT_EQ(refusalOf("useFushigi", 20002, false), Errors::NO_ITEM);
  EXPECT_EQ(refusalOf("friendPointRecovery"), Errors::GENERAL);
  EXPECT_EQ(refusalOf("wish", 1001, -5), Errors::GENERAL);
  EXPECT_EQ(refusalOf("wish", 1000, 1), Errors::ALREADY_HAVE);
  EXPECT_EQ(refusalOf("updateUserName", QString(9, 'x')), Errors::GENERAL);
  EXPECT_EQ(refusalOf("strokeOther", "nobody"), Errors::NO_USER_DATA);
  EXPECT_EQ(refusalOf("setInviteUserId", "__proto__"), Errors::NO_USER_DATA);
  // Two characters in the middle are exchanged while the length and the alphabet stay valid, so it
  // is the sum that gives the text away. This changes honest itself, which isn't used again.
  EXPECT_EQ(refusalOf("talk", honest.replace(20, 2, "AB")), Errors::GENERAL) << "the sum is wrong";
  EXPECT_EQ(refusalOf("talk", "?"), Errors::GENERAL);
  // These come straight from toText() and so carry a right sum; they are refused for what they
  // claim. A tolmi of 1000 with a new flag is accepted in TellsWhatCameOfATalk, a million is not.
  const QString greedy[] = {
      talk([](UpdateValues& update) { update.tolmi = 1'000'000; }),
      talk([](UpdateValues& update) { update.kmoney = 1; }),
      talk([](UpdateValues& update) { update.level = 10; }),
      talk([](UpdateValues& update) { update.addItem(20002, 99); }),
      talk([](UpdateValues& update) { update.addItem(30001, 5); }),
      talk([](UpdateValues& update) { update.setFlag(10); }),
      talk([](UpdateValues& update) {  // without a talk, only a new step brings something
        update.setFlag(0);
        update.exp = 10;
      }),
  };
  for (const QString& text : greedy) EXPECT_EQ(refusalOf("talk", text), Errors::GENERAL);
  EXPECT_EQ(remembered(), before);
}

TEST_F(PlayTest, IsTheSameAfterTheServerHasRestarted) {
  wait(service->updatePomulName("もなか"));
  wait(service->stroke());
  wait(service->stroke(*wait(service->getOther("aoi"))));
  wait(service->wish(item(1001)));
  // Taken after a name, two strokes and a wish, so each of these has to outlast the stop. The
  // comparison comes before load(), straight after the start.
  QJsonObject before = remembered();
  standIn.stop();
  standIn.start();
  EXPECT_EQ(remembered(), before);
  EXPECT_EQ(load()->pomulName, "もなか");
}

TEST_F(PlayTest, TakesALateChangeIn) {
  standIn.hold("eat");
  // Held from before the meal, to show that the late answer changes this very record.
  Ref<UserData> before = service->viewerData();
  int seenByCaller = 0;
  service->eat(item<ItemInfoFood>(0)).within(20).then(quorbi.get(), [&] {
    // Read inside the callback, so 45 proves that the record is changed before the caller hears of
    // it. The 30 seconds run below go beyond the 20 given to within().
    seenByCaller = before->hungry;
  });
  driver.run(30);
  EXPECT_EQ(before->hungry, 15);
  standIn.release();
  driver.run(0.1);
  EXPECT_EQ(seenByCaller, 45);
}

TEST_F(PlayTest, LoadsTheRecordStepByStep) {
  // The value before, the value after and the difference: 5 + 3 = 8. The record itself comes with
  // 5, and the last step shows 8.
  QJsonObject pending{{"tolmi", QJsonArray{5, 8, 3}}};
  QJsonObject record{{"id", "77"}, {"tolmi", 5}, {"items", {}}, {"changeValues", pending}};
  QJsonObject reply{{"jsonrpc", "2.0"}, {"id", 1}, {"result", record}};
  standIn.trouble({{"body", QString::fromUtf8(QJsonDocument(reply).toJson())}}, "getSelf");
  QStringList steps;
  // Notes tolmi along with the name, so the joined text shows both the order of the steps and what
  // the record held at each.
  auto note = [&](const char* who) { steps << who + QString::number(player().tolmi); };
  service->sigChangePlayer.add(quorbi.get(), [&] { note("other "); });
  service->sigLoadSelf.add(quorbi.get(), [&] {
    note("services ");
    // The signal belongs to a record, so the listener can be added only once the loaded one is
    // there. It still hears the change because pending values are applied after sigLoadSelf and
    // after the caller's turn.
    UserData::viewer()->sigChangeValues.add(quorbi.get(), [&] { note("change "); });
  });
  auto loading = service->getSelf();
  loading.then(quorbi.get(), [&] { note("caller "); });
  wait(loading);
  driver.settle();
  EXPECT_EQ(steps.join(", "), "other 5, services 5, caller 5, change 8");

  // A load that fails leaves the player from the last good one in place.
  standIn.fail(500, "getSelf");
  EXPECT_FALSE(wait(service->getSelf()));
  EXPECT_EQ(player().id, "77");
}

TEST_F(PlayTest, TellsWhatCameOfATalk) {
  auto update = make<UpdateValues>();
  QString text = update->toText();
  // 83 bytes make 28 groups of four Base64 characters, which is 112, and the line break after the
  // 76th makes 113. Decoding skips the break.
  EXPECT_EQ(text.size(), 113);
  EXPECT_EQ(text.indexOf('\n'), 76);
  QByteArray bytes = QByteArray::fromBase64(text.toLatin1());
  EXPECT_EQ(bytes.size(), 83);
  EXPECT_EQ(bytes.left(8).toHex(), "0000001100000000");
  EXPECT_EQ(bytes.right(5).toHex(), "ffffffff00");

  update->noTalk = true;
  update->setFlag(32);
  update->addItem(15000, 2);
  update->addItem(15005, 1);
  update->tolmi = 1000;
  // A character outside ASCII, so the text's encoding is tried as well.
  update->script = "あ";
  update->personalityInfo = make<PersonalityInfo>();
  update->personalityInfo->id = 7;
  ASSERT_TRUE(wait(service->talk(update)));
  EXPECT_EQ(player().tolmi, 1000);
  EXPECT_EQ(player().countItem(15000), 2);
  // Both items count as material: 2 + 1 = 3.
  EXPECT_EQ(player().materialNum, 3);
  EXPECT_EQ(player().personality, "positive");
  EXPECT_TRUE(service->viewerData()->flags.get(32));
  // The same update goes out again unchanged. It must succeed, so that a client may repeat it, but
  // tolmi stays at 1000 and doesn't become 2000.
  EXPECT_TRUE(wait(service->talk(update))) << "the first answer may have got lost";
  EXPECT_EQ(player().tolmi, 1000) << "each step of the story is paid once";
}

TEST_F(PlayTest, AdsAtTheStartWaitForTheTutorial) {
  // The configuration is one shared instance and not part of the fixture, so this also makes sure
  // that nothing has set the date beforehand.
  EXPECT_FALSE(ClientConfig::instance().hideAppOpenAdExpire.isValid());
  auto update = make<UpdateValues>();
  update->setFlag(FlagId::COMPLETE_OPENING_TUTORIAL);
  ASSERT_TRUE(wait(service->talk(update)));
  load();
  EXPECT_TRUE(ClientConfig::instance().hideAppOpenAdExpire.isValid());
}

TEST_F(PlayTest, WishesForTheSameAsTheServer) {
  auto agree = [&] {
    // The client's own lists have to be copied before load() brings the server's; afterwards the
    // server would be compared with itself.
    auto mine = std::pair(player().wishItemIds, player().wishItemNum);
    load();
    EXPECT_EQ(mine, std::pair(player().wishItemIds, player().wishItemNum));
    return mine;
  };
  using Wishes = std::pair<std::vector<int>, std::vector<int>>;
  wait(service->wish(item(15001), 3));
  wait(service->wish(item(1001)));
  // A second wish for the same item replaces its number and keeps its place: 5 and not 3 + 5,
  // still ahead of 1001.
  wait(service->wish(item(15001), 5));
  EXPECT_EQ(agree(), Wishes({15001, 1001}, {5, 1}));
  // One item he already has doesn't spoil the rest: 1000 comes back as a warning under its id,
  // while 1002 joins the list.
  auto warnings = *wait(service->wishItems({1002, 1000}));
  EXPECT_EQ(warnings.size(), 1);
  EXPECT_TRUE(warnings[1000].contains("すでに持っているアイテム"));
  wait(service->removeWish(item(15001)));
  // This one was never wished for; removing it succeeds quietly and changes nothing.
  wait(service->removeWish(item(15002)));
  EXPECT_EQ(agree(), Wishes({1001, 1002}, {1, 1}));
  wait(service->removeWishItems({1001}));
  EXPECT_EQ(agree(), Wishes({1002}, {1}));
}

TEST_F(PlayTest, UsesWhatHeHas) {
  EXPECT_EQ((*wait(service->equip(item<ItemInfoClothes>(1000))))->id, 1000);
  Ref<Shop> shop;
  service->sigRefillShop.add(quorbi.get(), [&](const Ref<Shop>& refilled) { shop = refilled; });
  auto ticket = make<UpdateValues>();
  ticket->setFlag(1);
  ticket->addItem(ItemInfoFushigi::ID_SHUFFLE_TICKET, 1);
  wait(service->talk(ticket));
  auto used = *wait(service->useFushigi(item<ItemInfoFushigi>(ItemInfoFushigi::ID_SHUFFLE_TICKET)));
  // The caller and the listeners of sigRefillShop get the same shop object, not two alike.
  EXPECT_EQ(used.shop, shop);
  EXPECT_FALSE(shop->soldOut());
  EXPECT_EQ(player().countItem(ItemInfoFushigi::ID_SHUFFLE_TICKET), 0);

  auto outing = item<ItemInfoFushigi>(ItemInfoFushigi::ID_FREE_TRAVEL);
  // With true the outing is granted without the item, but only once a day; item 20002 is refused
  // when asked for in this way.
  EXPECT_TRUE((*wait(service->useFushigi(outing, true))).shop->items.empty());
  EXPECT_TRUE(player().enableFreeTravel);
  EXPECT_FALSE(wait(service->useFushigi(outing, true))) << "once a day";
}

TEST_F(PlayTest, SaysWhereMessagesGo) {
  NotificationConfig config;
  EXPECT_TRUE(wait(service->updateNotificationConfig(config))) << "without a device too";
  // Only a configuration with present set needs a device that can receive, so the one before was
  // accepted and this one is refused here.
  config.present = true;
  EXPECT_EQ(wait(service->updateNotificationConfig(config)).error().message,
            "この端末では、通知を利用できません。");

  auto phone = make<AllowingPhone>();
  PushService::set(phone);
  ASSERT_TRUE(wait(service->updateNotificationConfig(config)));
  // Clears the count of the update sent above, so a 0 means that loading sent none.
  standIn.behave();
  load();
  driver.settle();
  EXPECT_EQ(player().notificationConfig.tokenMap.at(DeviceUtil::getSimpleName()).right(2), ":1");
  EXPECT_EQ(standIn.seen("tamvelo/userData updateNotificationConfig"), 0) << "it is known there";

  phone->isAllowed = false;
  EXPECT_EQ(wait(service->updateNotificationConfig(config)).error().message,
            "通知がサポートされていないか、通知許可設定が無効になっています");
}

TEST_F(PlayTest, KnowsOthers) {
  std::vector<QString> seen;
  service->sigSeePeople.add(quorbi.get(), [&](const std::vector<QString>& ids) { seen = ids; });
  // Emptied in the client alone, so the id expected below can only have come from the server's
  // answer.
  service->viewerData()->friendIds.clear();
  auto friends = *wait(service->getFriends());
  EXPECT_EQ(player().friendIds, std::vector<QString>{UserData::ID_TEKIPOMUL});
  EXPECT_EQ(seen, player().friendIds);
  EXPECT_FALSE(friends[0]->isLightData());
  EXPECT_EQ(friends[0]->kmoney, 0) << "nobody's business";

  auto light = *wait(service->getOther("yui", true));
  EXPECT_TRUE(light->isLightData());
  // The items are filled into the object passed in, and the same object comes back, so whoever
  // holds it sees them.
  EXPECT_EQ(wait(service->syncUserItems(light))->get(), light.get());
  EXPECT_FALSE(light->items.empty());

  wait(service->addBlacklist(light));
  EXPECT_TRUE(player().containsBlacklist("yui"));
  EXPECT_EQ((*wait(service->getBlacklistUsers()))[0]->id, "yui");
  wait(service->removeFriend(friends[0]));
  EXPECT_TRUE(player().friendIds.empty());
  EXPECT_TRUE(load()->friendIds.empty());
  EXPECT_EQ(wait(service->getCounter())->eatSelf, 0);
}

}  // namespace
