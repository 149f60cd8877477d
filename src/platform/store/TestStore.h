#pragma once

#include "platform/store/Store.h"

/// The app store of a desktop that plays a phone. No money moves: a box that says so asks whether
/// the purchase is to succeed, be cancelled, be deferred or fail. Open purchases are kept in a
/// file, and a deferred one has been paid when the game starts the next time.
///
/// Its proofs are made up, so it refuses to start unless the game's server is on this machine.
class TestStore : public Store {
 public:
  void start(Kind kind, const QString& publicKey) override;
  void getProducts(const std::vector<QString>& ids) override;
  void makePurchase(const QString& productId, const QString& userName) override;

  void getPurchases() override;
  void consume(const StorePurchase& purchase) override;

  std::vector<StorePurchase> pendingPurchases() const override;
  void finish(const StorePurchase& purchase) override;

 private:
  struct Payment {
    QString productId, transactionId, userName;
    bool isDeferred = false;
    FIELDS(productId, transactionId, userName, isDeferred)

    StorePurchase purchase() const;
  };

  void onChoice(int choice, const QString& productId, const QString& userName);
  void pay(const QString& productId, const QString& userName, bool isDeferred);
  void close(const StorePurchase& purchase, StoreEvent::Type done, StoreEvent::Type failed);
  /// False, and nothing changes, when the file can't be written.
  bool keepOpen(std::vector<Payment> payments);
  /// Tells of that failure when the store hasn't been started.
  bool refuses(StoreEvent::Type failure);
  void tell(StoreEvent event);

  std::optional<Kind> kind_;
  std::vector<Payment> open_;
};
