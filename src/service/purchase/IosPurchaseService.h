#pragma once

#include "service/purchase/StorePurchaseService.h"

/// Purchases in the store of iPhones and iPads, where those that end unpaid have to be closed too.
class IosPurchaseService : public StorePurchaseService {
 protected:
  Changes verify(const Products& products, const StorePurchase& purchase,
                 const QString& code) override;
  Future<> consumeItem(const StorePurchase& purchase) override;
  Changes restoreOpen(const Ref<Products>& products) override;
  void onUnpaid(const StorePurchase& purchase) override { consumeItem(purchase); }
};
