/*
 * Answers the requests of a store out of `open_`, the list of payments that haven't been closed.
 * Until `start` has set `kind_`, `refuses` turns requests away with their failure. Paying adds to
 * the list and `close` takes from it, both on a copy that `keepOpen` writes to the file before it
 * replaces the one in memory. Events leave through `tell`, which puts them off with `Clock::next`.
 */
#include "platform/store/TestStore.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QUuid>

#include "platform/files/Files.h"
#include "platform/net/Servers.h"
#include "platform/time/Clock.h"
#include "platform/window/NativeDialog.h"

namespace {

using Type = StoreEvent::Type;
using Code = StoreEvent::Code;
using State = StorePurchase::State;

File paymentsFile() {
  return Files::documents("test_store.json");
}

}  // namespace

StorePurchase TestStore::Payment::purchase() const {
  return {.productId = productId,
          .state = isDeferred ? State::Deferred : State::Purchased,
          .transactionId = transactionId,
          .receipt = "receipt." + transactionId,
          .signature = "signature." + transactionId,
          .signedData = "data." + transactionId,
          .userName = userName};
}

void TestStore::start(Kind kind, const QString&) {
  if (!Servers::isOnThisMachine(Servers::platform())) {
    return tell({Type::SetUpFailed, Code::Unavailable});
  }
  // Only the first successful start reads the file; a later one changes the kind and keeps the
  // payments in memory. A file that can't be read or parsed leaves the list empty.
  if (!std::exchange(kind_, kind)) {
    if (auto bytes = paymentsFile().read()) {
      if (auto payments = Json::parse<std::vector<Payment>>(*bytes)) open_ = *payments;
    }
    // This changes the list in memory only; the file gets it with the next write.
    for (Payment& payment : open_) payment.isDeferred = false;
  }
  tell({Type::SetUp});
}

void TestStore::getProducts(const std::vector<QString>& ids) {
  if (refuses(Type::ProductsFailed)) return;
  StoreEvent loaded{Type::ProductsLoaded};
  for (const QString& id : ids) {
    auto product = make<StoreProduct>();
    product->id = product->title = id;
    product->type = "consumable";
    product->priceText = "¥0";
    product->currency = "JPY";
    product->description = "テストストアの商品";
    loaded.products.push_back(product);
  }
  tell(loaded);
}

void TestStore::makePurchase(const QString& productId, const QString& userName) {
  if (refuses(Type::PurchaseFailed)) return;
  // A deferred payment counts too. As `close` passes over it, the same product can't be bought
  // again here until a later run has made it a paid one and that was consumed.
  if (kind_ == Kind::GooglePlay && std::ranges::count(open_, productId, &Payment::productId) > 0) {
    return tell({Type::PurchaseFailed, Code::AlreadyOwned});
  }
  // The callback holds a `Ref`, so the store lives until the box is answered.
  NativeDialog::show("テストストア",
                     "これはテスト用のストアです。お金はかかりません。\n商品: " + productId,
                     {"購入する", "キャンセル", "保留にする", "失敗させる"},
                     [self = Ref<TestStore>(this), productId, userName](int choice) {
                       self->onChoice(choice, productId, userName);
                     });
}

void TestStore::onChoice(int choice, const QString& productId, const QString& userName) {
  // Places of the buttons in the box; 1, the cancel button, and any other number count as
  // cancelled.
  constexpr int Buy = 0, Defer = 2, Fail = 3;
  if (choice == Buy || choice == Defer) return pay(productId, userName, choice == Defer);
  // Android tells of these by a failure, iOS by a purchase that has ended.
  if (kind_ == Kind::GooglePlay) {
    return tell({Type::PurchaseFailed, choice == Fail ? Code::Unavailable : Code::Cancelled});
  }
  StorePurchase ended;
  ended.productId = productId;
  ended.state = choice == Fail ? State::Failed : State::Cancelled;
  tell({.type = Type::PurchasesUpdated, .purchases = {ended}});
}

void TestStore::pay(const QString& productId, const QString& userName, bool isDeferred) {
  // A fresh id each time keeps two payments for one product apart, since `close` goes by the
  // transaction id.
  const QString serial = QUuid::createUuid().toString(QUuid::Id128);
  const Payment payment{productId, "test." + productId + "." + serial, userName, isDeferred};
  std::vector<Payment> payments = open_;
  payments.push_back(payment);
  // Written before it is told, so a purchase that the game hears of is already in the file if the
  // program ends.
  if (!keepOpen(payments)) return tell({Type::PurchaseFailed, Code::Unavailable});
  tell({.type = Type::PurchasesUpdated, .purchases = {payment.purchase()}});
}

void TestStore::getPurchases() {
  if (refuses(Type::PurchasesFailed)) return;
  StoreEvent loaded{Type::PurchasesLoaded};
  for (const Payment& payment : open_) loaded.purchases.push_back(payment.purchase());
  tell(loaded);
}

std::vector<StorePurchase> TestStore::pendingPurchases() const {
  std::vector<StorePurchase> paid;
  for (const Payment& payment : open_) {
    if (!payment.isDeferred) paid.push_back(payment.purchase());
  }
  return paid;
}

void TestStore::consume(const StorePurchase& purchase) {
  close(purchase, Type::Consumed, Type::ConsumeFailed);
}

void TestStore::finish(const StorePurchase& purchase) {
  close(purchase, Type::Finished, Type::FinishFailed);
}

void TestStore::close(const StorePurchase& purchase, Type done, Type failed) {
  if (refuses(failed)) return;
  std::vector<Payment> payments = open_;
  // An id that isn't in the list removes nothing and still gets `done` if the file can be written.
  std::erase_if(payments, [&](const Payment& payment) {
    return !payment.isDeferred && payment.transactionId == purchase.transactionId;
  });
  tell(keepOpen(payments) ? StoreEvent{done} : StoreEvent{failed, Code::Unavailable});
}

bool TestStore::keepOpen(std::vector<Payment> payments) {
  if (!paymentsFile().write(QJsonDocument(Json::write(payments).toArray()).toJson())) return false;
  open_ = std::move(payments);
  return true;
}

// Sends the failure itself, so a caller that gets true has only to return.
bool TestStore::refuses(Type failure) {
  if (!kind_) tell({failure, Code::Unavailable});
  return !kind_;
}

void TestStore::tell(StoreEvent event) {
  Clock::next(this, [this, event = std::move(event)] { sigEvent.dispatch(event); });
}
