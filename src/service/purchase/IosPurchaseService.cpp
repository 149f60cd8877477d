#include "service/purchase/IosPurchaseService.h"

#include "async/Futures.h"

namespace {

QString proofOf(const StorePurchase& purchase, const Products& products) {
  constexpr int ByTransactionId = 2;
  return products.iosVerifyVersion == ByTransactionId ? purchase.transactionId : purchase.receipt;
}

}  // namespace

IosPurchaseService::Changes IosPurchaseService::verify(const Products& products,
                                                       const StorePurchase& purchase,
                                                       const QString& code) {
  return call<Ref<ChangeValues>>("iosVerify", products.iosVerifyVersion,
                                 proofOf(purchase, products), code);
}

Future<> IosPurchaseService::consumeItem(const StorePurchase& purchase) {
  auto finished = next(StoreEvent::Type::Finished, StoreEvent::Type::FinishFailed);
  store().finish(purchase);
  return finished.withoutValue();
}

IosPurchaseService::Changes IosPurchaseService::restoreOpen(const Ref<Products>& products) {
  const std::vector<StorePurchase> pending = store().pendingPurchases();
  if (pending.empty()) return Futures::success(make<ChangeValues>());
  std::vector<QString> proofs;
  proofs.reserve(pending.size());
  for (const StorePurchase& purchase : pending) proofs.push_back(proofOf(purchase, *products));
  return close(pending, call<Ref<ChangeValues>>("restoreIos", products->iosVerifyVersion, proofs));
}
