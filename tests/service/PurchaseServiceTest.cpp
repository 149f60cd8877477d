/*
 * Plays purchases against a test server and checks that what is paid gets credited once, whatever
 * is lost on the way. The fixture chooses a phone with use(), which restarts the game and notes
 * the server's balance; buy() then orders and presses a button in the store's box, and credited()
 * tells how far the balance has moved since. hasOpenPurchases() finds out whether a payment still
 * waits to be verified. Where a test must choose the store's events itself, ScriptedStore takes
 * the place of the test store. Numbers from credited() mean something only after use().
 */
#include <QAbstractButton>
#include <QApplication>
#include <QMessageBox>
#include <QRegularExpression>

#include "model/shop/PurchaseEvent.h"
#include "model/shop/VipShop.h"
#include "platform/net/Servers.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "service/purchase/AbstractPurchaseService.h"
#include "service/shop/VipShopService.h"
#include "support/ServiceTest.h"

namespace {

struct Purchases : ServiceTest {
  // The system decides which purchase service the game makes, while iosVerifyVersion is a rule
  // given to the server. Ios and IosWithReceipts differ in that rule alone.
  struct Phone {
    const char* system;
    int iosVerifyVersion;
  };
  static constexpr Phone Android{"Linux 6.1", 2}, Ios{"iPhone OS 17", 2},
      IosWithReceipts{"iPhone OS 17", 1};

  Purchases() { startAs("veteran"); }

  // Device and rule are set before restart(), so that the services made there find them. The
  // balance is noted and the analytics emptied last, so credited() and kmoneyLog() begin at
  // nothing for each phone.
  void use(const Phone& phone) {
    Device::set({.system = phone.system});
    standIn.changeRules({{"iosVerifyVersion", phone.iosVerifyVersion}});
    restart();
    before_ = server.number("purchasedKmoney");
    AnalyticsSink::clear();
  }
  // The player isn't begun anew between phones: what one round bought stays on the server, and the
  // new balance noted by use() keeps the rounds apart.
  void onEachPhone(const std::function<void()>& play) {
    for (const Phone& phone : {Android, Ios, IosWithReceipts}) {
      // Without this a failure inside play() would look the same for all three phones.
      SCOPED_TRACE(QString("%1, %2").arg(phone.system).arg(phone.iosVerifyVersion).toStdString());
      use(phone);
      play();
    }
  }

  Ref<PurchaseShopItem> hundred() {
    return must($purchase().getProducts())->getShopItemByProductId("kmoney100");
  }
  /// Orders 100 K-money, and presses that button in the test store's box.
  AbstractService::Changes buy(const QString& choice = "購入する") {
    // The future is returned without waiting for it, so a test can restart the game or cut the
    // connection while the purchase is still under way. The order must come before the search for
    // the box, which the store opens in answer to it.
    auto bought = $purchase().buy(hundred());
    auto box = [] { return qobject_cast<QMessageBox*>(QApplication::activeModalWidget()); };
    // box() gives null while no message box is up, and the loop below would go through that
    // pointer.
    if (!driver.until(box)) throw std::runtime_error("the store doesn't ask");
    for (QAbstractButton* button : box()->buttons()) {
      if (button->text() == choice) button->click();
    }
    return bought;
  }
  qint64 credited() const { return server.number("purchasedKmoney") - before_; }
  /// Whether a restore had anything to send.
  bool hasOpenPurchases() {
    // The error is the probe. With nothing to send, restore() succeeds without meeting it; with a
    // purchase still open it meets the 500 and fails, so a failure means that something was sent.
    standIn.fail(500, "purchase3 restore");
    bool isSent = !wait($purchase().restore());
    // A failed restore must end the restoring state too, or the next one couldn't be told from it.
    EXPECT_FALSE($purchase().isRestoring());
    standIn.behave();
    return isSent;
  }
  // Expects a future that fails: the store's event travels as the data of the error.
  Ref<PurchaseEvent> refusalOf(const AnyFuture& future) {
    return wait(future.withoutValue()).error().data.toObject<PurchaseEvent>();
  }

 private:
  // The server's purchasedKmoney at the last use().
  qint64 before_ = 0;
};

TEST_F(Purchases, ArePaidVerifiedAndClosed) {
  // Writes down what the attribution system is told, in the order it is told. A price of 120 in
  // JPY becomes "120JPY".
  struct Witness : Attribution {
    QStringList told;
    void start(const Account&) override {}
    void trackEvent(const QString& name, const QString& parameters) override {
      told << name + parameters;
    }
    void trackPurchase(const Purchase& purchase) override {
      told << purchase.price + purchase.currency;
    }
  };
  auto witness = std::make_shared<Witness>();
  Attribution::system = witness;
  AppsFlyerUtil::init({}, {});

  onEachPhone([&] {
    EXPECT_EQ(hundred()->nativeProduct.toObject<StoreProduct>()->id, "kmoney100");
    EXPECT_EQ(must(buy())->kmoney.add, 100);
    EXPECT_EQ(credited(), 100);
    EXPECT_EQ(kmoneyLog(), QStringList("+100 課金"));
    // The exchange empties the list while comparing it, so the next phone starts with none. The
    // order counts as well: first the event, then the purchase.
    EXPECT_EQ(std::exchange(witness->told, {}),
              (QStringList{R"(af_purchse2{"af_currencty":120})", "120JPY"}));
    EXPECT_FALSE(hasOpenPurchases());
    expectAgreement();
  });
}

// Each passage loses the purchase at another point. Every one of them that pays adds 100, so
// credited() has to go through 100, 200, 300, 400, 500 and 600; a purchase credited twice or
// forgotten would show in the next number.
TEST_F(Purchases, AreCreditedOnceWhenTheGameIsKilledAfterPayment) {
  onEachPhone([&] {
    standIn.fail(500, "Verify");
    buy();
    // Gives the payment time to reach the verification and fail there before the game is killed.
    driver.run(1);
    restart();
    standIn.behave();
    EXPECT_EQ(credited(), 0);
    EXPECT_TRUE(hasOpenPurchases());

    auto restored = $purchase().restore();
    EXPECT_TRUE($purchase().isRestoring());
    EXPECT_EQ(must(restored)->kmoney.add, 100);
    EXPECT_FALSE($purchase().isRestoring());
    expectAgreement();
    restart();
    EXPECT_FALSE(hasOpenPurchases());
    EXPECT_EQ(credited(), 100);

    // This time the server has credited it, and only the game doesn't know.
    standIn.drop("Verify");
    // With only the answers to "Verify" dropped, buy() can still report the 100, yet the purchase
    // stays open until a restore closes it.
    EXPECT_EQ(must(buy())->kmoney.add, 100);
    restart();
    EXPECT_TRUE(hasOpenPurchases());
    must($purchase().restore());
    EXPECT_EQ(credited(), 200);

    // Nor did the server when the game began anew.
    standIn.behave();
    // The request is held over the restart and let go after it. The balance the game begins with
    // therefore lacks the 100, and restore() has to report them as new.
    standIn.hold("Verify");
    buy();
    driver.run(1);
    restart();
    standIn.release();
    EXPECT_EQ(must($purchase().restore())->kmoney.add, 100);
    EXPECT_EQ(credited(), 300);
    expectAgreement();

    // The same, and the game plays on.
    standIn.behave();
    auto bought = buy();
    // No call is named here, and buy() does fail, whereas it succeeded above with "Verify" alone
    // dropped.
    standIn.drop();
    EXPECT_FALSE(wait(bought));
    standIn.behave();
    EXPECT_EQ(must($purchase().restore())->kmoney.add, 100);
    EXPECT_EQ(credited(), 400);
    expectAgreement();

    // What he has spent without an answer isn't told as credited.
    auto goods = must($vipShop().getVipShop());
    standIn.drop();
    EXPECT_FALSE(wait($vipShop().buy(goods->items.at(0))));
    standIn.behave();
    EXPECT_FALSE(must($purchase().restore())->kmoney.isChanged());
    expectAgreement();

    // Only that answer got lost.
    standIn.behave();
    // The 1 drops a single answer, so a further attempt gets through and closes the purchase
    // without a restore. The log must hold one entry even so.
    standIn.drop("Verify", 1);
    AnalyticsSink::clear();
    EXPECT_EQ(must(buy())->kmoney.add, 100);
    EXPECT_EQ(kmoneyLog(), QStringList("+100 課金"));
    EXPECT_FALSE(hasOpenPurchases());
    EXPECT_EQ(credited(), 500);
    expectAgreement();

    // The server has heard of it only the second time, and that answer got lost.
    standIn.drop("Verify");
    standIn.trouble({{"status", 500}, {"times", 1}}, "Verify");
    EXPECT_EQ(must(buy())->kmoney.add, 100);
    standIn.behave();
    must($purchase().restore());
    EXPECT_EQ(credited(), 600);
    expectAgreement();
  });
}

// The choices are cancelling, letting it fail and putting it on hold. All three end buy() with an
// event, but the purchase on hold lives on in the store: the first restore finds nothing paid, and
// the one after the restart credits 100, not 300.
TEST_F(Purchases, EndUnpaidOrArePaidLater) {
  onEachPhone([&] {
    for (QString choice : {"キャンセル", "失敗させる", "保留にする"}) {
      auto event = refusalOf(buy(choice));
      EXPECT_EQ(event->isCancel(), choice == "キャンセル");
      EXPECT_EQ(event->isDeffered(), choice == "保留にする");
    }
    must($purchase().restore());
    EXPECT_EQ(credited(), 0);
    restart();
    must($purchase().restore());
    EXPECT_EQ(credited(), 100);
  });
}

/// A store that tells what a test likes.
struct ScriptedStore : Store {
  // The first failingSetUps calls of start() fail. With 1, the first call compares 1 > 1 and
  // fails, the second 2 > 1 and succeeds.
  int setUps = 0, failingSetUps = 0;
  // Having a value means that an order has reached the store. The value itself may be an empty
  // name.
  std::optional<QString> userName;
  QStringList closed;

  void tell(StoreEvent::Type type, const std::vector<StorePurchase>& purchases = {}) {
    // The event goes through Clock::next() and isn't dispatched within the call, so type and
    // purchases are captured by copy; the caller's list may be a temporary that is gone by then.
    Clock::next(this, [=, this] { sigEvent.dispatch({.type = type, .purchases = purchases}); });
  }
  void start(Kind, const QString&) override {
    tell(++setUps > failingSetUps ? StoreEvent::Type::SetUp : StoreEvent::Type::SetUpFailed);
  }
  void getProducts(const std::vector<QString>&) override { tell(StoreEvent::Type::ProductsLoaded); }
  void makePurchase(const QString&, const QString& name) override { userName = name; }
  void getPurchases() override {}
  // Here and in finish() the id goes to the same list, so a test needn't know which way of closing
  // a phone uses.
  void consume(const StorePurchase& purchase) override { closed << purchase.transactionId; }
  std::vector<StorePurchase> pendingPurchases() const override { return {}; }
  void finish(const StorePurchase& purchase) override { closed << purchase.transactionId; }
};

TEST_F(Purchases, HeedOnlyWhatTheStoreSaysOfTheirOwnOrder) {
  using State = StorePurchase::State;
  for (const Phone* phone : {&Android, &Ios}) {
    auto store = make<ScriptedStore>();
    // Must come before use(), whose restart makes the service that talks to this store.
    Store::system = store;
    use(*phone);
    store->failingSetUps = 1;
    EXPECT_EQ(refusalOf($purchase().getProducts())->type(), "setUpFailed");
    // hundred() asks for the products again, and this time the set-up succeeds. The store's
    // ProductsLoaded brings no products along, so the item has no native one.
    EXPECT_FALSE(hundred()->nativeProduct);

    auto order = [&] {
      // Forgetting the former name first makes the wait below end with this order and not with the
      // one before.
      store->userName.reset();
      auto bought = $purchase().buy(hundred());
      driver.until([&] { return store->userName.has_value(); });
      return bought;
    };
    auto update = [&](const QString& product, State state, const QString& userName) {
      const QString id = QString("test.%1.%2").arg(product).arg(Clock::epochMs());
      store->tell(StoreEvent::Type::PurchasesUpdated, {{product, state, id, {}, {}, {}, userName}});
      // Lets the service deal with the event before the next one is told.
      driver.run(0.1);
      return id;
    };

    auto bought = order();
    const QString code = store->userName.value();
    EXPECT_EQ(code.isEmpty(), phone == &Ios);
    // None of these may settle the order: UnderWay is no final state, kmoney550 is another
    // product, and on Android another name means another order. The list of closed ids, compared
    // further down, shows that they weren't closed either.
    update("kmoney100", State::UnderWay, code);
    update("kmoney550", State::Purchased, code);
    update("kmoney550", State::Failed, code);
    if (phone == &Android) update("kmoney100", State::Purchased, "an earlier order");
    QStringList closed{update("kmoney100", State::Purchased, code)};
    must(bought);
    EXPECT_EQ(credited(), 100);

    bought = order();
    // The cancellation carries no user name and must still end the order that is waiting.
    QString cancelled = update("kmoney100", State::Cancelled, {});
    EXPECT_TRUE(refusalOf(bought)->isCancel());
    // On Ios a cancelled transaction has to be closed as well, on Android it must not be.
    if (phone == &Ios) closed << cancelled;
    EXPECT_EQ(store->closed, closed);
    EXPECT_EQ(store->setUps, 2);
  }
  // The store is global and would otherwise stay in place for the tests that follow.
  Store::system = nullptr;
}

TEST_F(Purchases, CostNothingOnlyWithAServerOnThisMachineThatAllowsIt) {
  use({"Desktop", 2});
  EXPECT_FALSE($purchase().isRestoreSupported());
  must($purchase().buy(hundred()));
  expectAgreement();
  standIn.changeRules({{"purchasesWithoutStore", false}});
  EXPECT_FALSE(wait($purchase().buy(hundred())));
  // Allowed again, so that the refusal below can come from the address alone.
  standIn.changeRules({{"purchasesWithoutStore", true}});

  // The services keep their addresses, so the server would still answer.
  Servers::set("https://127.0.0.1.example.com");
  // The host's name merely begins like this machine's address, so comparing the beginning isn't
  // enough.
  EXPECT_FALSE(wait($purchase().buy(hundred())));
  EXPECT_EQ(credited(), 100);
  // use() restarts the game and needs the real test server for it. The foreign address is put back
  // afterwards, to show that a phone's store isn't set up with it either.
  Servers::set(standIn.url(""));
  use(Android);
  Servers::set("https://127.0.0.1.example.com");
  EXPECT_EQ(refusalOf($purchase().getProducts())->type(), "setUpFailed");
}

TEST_F(Purchases, LeaveNoProofInTheLog) {
  // Static because a Qt message handler is a plain function pointer, and a lambda turned into one
  // can't capture.
  static QString log;
  use(Android);
  QuorbiRpc::DEBUG_MODE = true;
  auto before = qInstallMessageHandler(
      [](QtMsgType, const QMessageLogContext&, const QString& line) { log += line; });
  // One verification fails and one succeeds, so the log gets the lines of both outcomes.
  standIn.fail(500, "Verify");
  wait(buy());
  must($purchase().restore());
  qInstallMessageHandler(before);
  // Proves that the calls were logged at all; on an empty log the next check would pass for
  // nothing.
  EXPECT_TRUE(log.contains("androidVerify"));
  EXPECT_FALSE(log.contains(QRegularExpression("test\\.kmoney|[0-9a-f]{32}"))) << log;
}

}  // namespace
