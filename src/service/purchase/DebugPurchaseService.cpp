#include "service/purchase/DebugPurchaseService.h"

#include "async/Futures.h"
#include "platform/net/Servers.h"

bool DebugPurchaseService::isPractice() const {
  return Servers::isOnThisMachine(Servers::platform());
}

Future<> DebugPurchaseService::startService(const QString&) {
  return Futures::success();
}

Future<DebugPurchaseService::StoreProducts> DebugPurchaseService::loadItemDetails(
    const std::vector<QString>& productIds) {
  StoreProducts placeholders;
  for (const QString& id : productIds) {
    auto product = make<StoreProduct>();
    product->id = id;
    product->title = "タイトル";
    product->description = "説明";
    product->priceText = "価格";
    placeholders.push_back(product);
  }
  return Futures::success(placeholders);
}

Future<StorePurchase> DebugPurchaseService::purchaseItem(const Ref<Products>&, const QString&,
                                                         const QString&) {
  if (isPractice()) return Futures::success(StorePurchase());
  return Futures::error<StorePurchase>(Error("この端末では購入できません。"));
}

DebugPurchaseService::Changes DebugPurchaseService::verify(const Products&, const StorePurchase&,
                                                           const QString& code) {
  return call<Ref<ChangeValues>>("debugPurchase", code);
}

Future<> DebugPurchaseService::consumeItem(const StorePurchase&) {
  return Futures::success();
}
