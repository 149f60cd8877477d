#include "service/purchase/AndroidPurchaseService.h"

#include "async/Futures.h"

AndroidPurchaseService::Changes AndroidPurchaseService::verify(const Products&,
                                                               const StorePurchase& purchase,
                                                               const QString& code) {
  return call<Ref<ChangeValues>>("androidVerify", purchase.transactionId, code);
}

Future<> AndroidPurchaseService::consumeItem(const StorePurchase& purchase) {
  auto consumed = next(StoreEvent::Type::Consumed, StoreEvent::Type::ConsumeFailed);
  store().consume(purchase);
  return consumed.withoutValue();
}

AndroidPurchaseService::Changes AndroidPurchaseService::restoreOpen(const Ref<Products>&) {
  auto owned = next(StoreEvent::Type::PurchasesLoaded, StoreEvent::Type::PurchasesFailed);
  store().getPurchases();
  return owned.chain(this, &AndroidPurchaseService::restoreOwned);
}

AndroidPurchaseService::Changes AndroidPurchaseService::restoreOwned(const StoreEvent& owned) {
  if (owned.purchases.empty()) return Futures::success(make<ChangeValues>());
  std::vector<StorePurchase> paid;
  std::vector<QString> tokens, codes;
  for (const StorePurchase& purchase : owned.purchases) {
    if (purchase.state != StorePurchase::State::Purchased) continue;
    paid.push_back(purchase);
    tokens.push_back(purchase.transactionId);
    codes.push_back(purchase.userName);
  }
  return close(paid, call<Ref<ChangeValues>>("restore", tokens, codes));
}
