#pragma once

#include "service/purchase/AbstractPurchaseService.h"

/// Purchases on machines that have no store. Nothing is paid, so they succeed only with a server on
/// this machine, and only when that allows it.
class DebugPurchaseService : public AbstractPurchaseService {
 public:
  bool isPractice() const override;

 protected:
  Future<> startService(const QString& publicKey) override;
  Future<StoreProducts> loadItemDetails(const std::vector<QString>& productIds) override;
  Future<StorePurchase> purchaseItem(const Ref<Products>& products, const QString& productId,
                                     const QString& code) override;
  Changes verify(const Products& products, const StorePurchase& purchase,
                 const QString& code) override;
  Future<> consumeItem(const StorePurchase& purchase) override;
};
