#pragma once

#include "service/purchase/AbstractPurchaseService.h"

/// What purchases on Android and iOS have in common: the store's events become futures.
class StorePurchaseService : public AbstractPurchaseService {
 public:
  bool isRestoreSupported() const override { return true; }
  bool isRestoring() const override { return restores_ > 0; }
  /// Without open purchases it brings changes that change nothing.
  Changes restore() override;

 protected:
  void setUp() override;

  Future<> startService(const QString& publicKey) override;
  Future<StoreProducts> loadItemDetails(const std::vector<QString>& productIds) override;
  Future<StorePurchase> purchaseItem(const Ref<Products>& products, const QString& productId,
                                     const QString& code) override;
  void onCredited(const ChangeValues& changes) override;

  /// Has the open purchases credited, and closes them. The store is ready.
  virtual Changes restoreOpen(const Ref<Products>& products) = 0;
  Changes close(const std::vector<StorePurchase>& paid,
                const RemoteCall<Ref<ChangeValues>>& credited);
  /// The purchase has ended without a payment.
  virtual void onUnpaid(const StorePurchase&) {}

  Store& store() const { return *store_; }
  /// The next event of either type; the second is an error. Ask the store after this.
  Future<StoreEvent> next(StoreEvent::Type success, StoreEvent::Type failure);

 private:
  /// What was credited before isn't credited again, but the game may not have heard of it.
  Changes withLostCredits(const Ref<ChangeValues>& restored);
  /// Hands the store's events to `hear` until that gives back true.
  void listenUntil(std::function<bool(const StoreEvent&)> hear);

  Ref<Store> store_;      // for all players
  bool isReady_ = false;  // for all players
  int restores_ = 0;      // under way; for all players
};
