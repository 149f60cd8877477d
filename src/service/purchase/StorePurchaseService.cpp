#include "service/purchase/StorePurchaseService.h"

#include "async/Futures.h"
#include "model/shop/PurchaseEvent.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "service/analytics/AppsFlyerUtil.h"

namespace {

Error errorOf(const StoreEvent& event) {
  auto has = [&](StorePurchase::State state) {
    return std::ranges::count(event.purchases, state, &StorePurchase::state) > 0;
  };
  bool isCancel =
      event.errorCode == StoreEvent::Code::Cancelled || has(StorePurchase::State::Cancelled);
  return {Error::Kind::General, event.typeName(), 0,
          make<PurchaseEvent>(event.typeName(), isCancel, has(StorePurchase::State::Deferred))};
}

void reportToAttribution(const Products& products, const StorePurchase& purchase) {
  Ref<PurchaseShopItem> item = products.getShopItemByProductId(purchase.productId);
  if (!item) return;
  AppsFlyerUtil::trackEvent("af_purchse2", ValueMap{{"af_currencty", item->priceKmoney}});
  AppsFlyerUtil::validateAndTrackInAppPurchase(products.pkey, purchase.signature,
                                               purchase.signedData,
                                               QString::number(item->priceKmoney), "JPY");
}

}  // namespace

void StorePurchaseService::setUp() {
  AbstractPurchaseService::setUp();
  store_ = Store::open();
}

Future<> StorePurchaseService::startService(const QString& publicKey) {
  if (isReady_) return Futures::success();
  auto ready = next(StoreEvent::Type::SetUp, StoreEvent::Type::SetUpFailed);
  if (isAndroid()) {
    store().start(Store::Kind::GooglePlay, publicKey);
  } else {
    store().start(Store::Kind::AppStore, {});
  }
  return ready.chain(this, [this] { isReady_ = true; });
}

Future<StorePurchaseService::StoreProducts> StorePurchaseService::loadItemDetails(
    const std::vector<QString>& productIds) {
  auto loaded = next(StoreEvent::Type::ProductsLoaded, StoreEvent::Type::ProductsFailed);
  store().getProducts(productIds);
  return loaded.chain(this, [](const StoreEvent& event) { return event.products; });
}

Future<StorePurchase> StorePurchaseService::purchaseItem(const Ref<Products>& products,
                                                         const QString& productId,
                                                         const QString& code) {
  using State = StorePurchase::State;
  const QString userName = isAndroid() ? code : QString();
  // The store also tells of other purchases, which are left to `restore`. One that has ended
  // unpaid may come without its code.
  auto isAskedFor = [productId, userName](const StorePurchase& purchase) {
    return purchase.productId == productId &&
           (userName.isEmpty() || purchase.userName == userName ||
            (purchase.userName.isEmpty() && purchase.state != State::Purchased));
  };
  Completer<StorePurchase> paid;
  listenUntil([this, products, isAskedFor, paid](const StoreEvent& event) {
    if (event.type == StoreEvent::Type::PurchaseFailed) paid.completeError(errorOf(event));
    if (event.type != StoreEvent::Type::PurchasesUpdated) return paid.isCompleted();
    for (const StorePurchase& purchase : event.purchases) {
      if (!isAskedFor(purchase) || purchase.state == State::UnderWay) continue;
      if (purchase.state == State::Purchased) {
        reportToAttribution(*products, purchase);
        paid.complete(purchase);
      } else {
        onUnpaid(purchase);
        paid.completeError(errorOf({event.type, event.errorCode, {}, {purchase}}));
      }
    }
    return paid.isCompleted();
  });
  store().makePurchase(productId, userName);
  return paid.future();
}

StorePurchaseService::Changes StorePurchaseService::restore() {
  ++restores_;
  auto end = [this] { --restores_; };
  return openStore()
      .chain(this, &StorePurchaseService::restoreOpen)
      .chain(this, &StorePurchaseService::withLostCredits)
      .then(this, end, end);
}

StorePurchaseService::Changes StorePurchaseService::close(
    const std::vector<StorePurchase>& paid, const RemoteCall<Ref<ChangeValues>>& credited) {
  return credited.apply([this, paid](const Ref<ChangeValues>& changes) {
    applyChanges(changes);
    for (const StorePurchase& purchase : paid) consumeItem(purchase);
    // The server has credited them before, perhaps since this run has loaded the record.
    if (!changes->kmoney.isChanged()) deeds->missedAnswer = true;
  });
}

StorePurchaseService::Changes StorePurchaseService::withLostCredits(
    const Ref<ChangeValues>& restored) {
  if (!deeds->missedAnswer) return Futures::success(restored);
  return $userData().catchUp().chain(this, [restored](const Ref<ChangeValues>& found) {
    return found && found->kmoney.add > 0 ? found : restored;
  });
}

Future<StoreEvent> StorePurchaseService::next(StoreEvent::Type success, StoreEvent::Type failure) {
  Completer<StoreEvent> answer;
  listenUntil([answer, success, failure](const StoreEvent& event) {
    if (event.type == success) answer.complete(event);
    if (event.type == failure) answer.completeError(errorOf(event));
    return answer.isCompleted();
  });
  return answer.future();
}

void StorePurchaseService::listenUntil(std::function<bool(const StoreEvent&)> hear) {
  store().sigEvent.addOnce(this, [this, hear = std::move(hear)](const StoreEvent& event) {
    if (!hear(event)) listenUntil(hear);
  });
}

void StorePurchaseService::onCredited(const ChangeValues& changes) {
  if (changes.kmoney.isChanged()) Analytics::logGetKmoney(changes.kmoney.add, "課金");
}
