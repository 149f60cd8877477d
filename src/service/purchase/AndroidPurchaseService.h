#pragma once

#include "service/purchase/StorePurchaseService.h"

/// Purchases in the store of Android phones, which keeps the order's code with each of them.
class AndroidPurchaseService : public StorePurchaseService {
 protected:
  bool isAndroid() const override { return true; }
  Changes verify(const Products& products, const StorePurchase& purchase,
                 const QString& code) override;
  Future<> consumeItem(const StorePurchase& purchase) override;
  Changes restoreOpen(const Ref<Products>& products) override;

 private:
  Changes restoreOwned(const StoreEvent& owned);
};
