#pragma once

#include "model/shop/Products.h"
#include "platform/store/Store.h"
#include "service/AbstractService.h"

/// Buys K-money and packs for real money. The server takes the order, the player pays at his app
/// store, the server credits what the store proves, and only then is the purchase closed at the
/// store. So one that is cut short anywhere is either unpaid or can be restored.
///
/// Each system has a variant of this. What the store refuses, or the player there, is an error
/// whose data is a `PurchaseEvent`.
class AbstractPurchaseService : public AbstractService {
 public:
  QString name() const override { return "purchase3"; }

  /// Fetched once. It is kept even when the store then fails to describe the products, so only the
  /// first call tells of that.
  Future<Ref<Products>> getProducts();
  Future<QString> getPublicKey();

  /// Brings the changes that credit the purchase. It waits for the player as long as he takes: set
  /// no time limit.
  Changes buy(const Ref<ShopItem>& shopItem);

  /// Purchases succeed without a store, and nothing is paid.
  virtual bool isPractice() const { return false; }

  virtual bool isRestoreSupported() const { return false; }
  virtual bool isRestoring() const { return false; }
  /// Has what was paid and never credited, credited now. It fails where that isn't supported.
  virtual Changes restore();

 protected:
  using StoreProducts = std::vector<Ref<StoreProduct>>;

  /// The catalogue, once the store is ready for its products.
  Future<Ref<Products>> openStore();

  virtual bool isAndroid() const { return false; }
  /// Later calls reuse the first success.
  virtual Future<> startService(const QString& publicKey) = 0;
  virtual Future<StoreProducts> loadItemDetails(const std::vector<QString>& productIds) = 0;
  /// The code is the server's name for the order.
  virtual Future<StorePurchase> purchaseItem(const Ref<Products>& products,
                                             const QString& productId, const QString& code) = 0;
  /// Proves the payment to the server. The changes are yet to be applied.
  virtual Changes verify(const Products& products, const StorePurchase& purchase,
                         const QString& code) = 0;
  virtual Future<> consumeItem(const StorePurchase& purchase) = 0;
  /// For the statistics of what was paid.
  virtual void onCredited(const ChangeValues&) {}

  bool isSecret(const JsonRpcRequest&) const override { return true; }

 private:
  Future<Ref<Products>> describe(const Ref<Products>& products);
  Changes payAndCredit(const Ref<Products>& products, const QString& productId,
                       const QString& code);
  Changes credit(const Ref<Products>& products, const StorePurchase& purchase, const QString& code);

  PerPlayer<Ref<Products>> products_;
};
