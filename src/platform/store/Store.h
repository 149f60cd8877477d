#pragma once

#include <vector>

#include "platform/base/Record.h"
#include "platform/base/Signal.h"

/// A product as the app store describes it.
class StoreProduct : public Object {
 public:
  QString id, type;
  QString priceText;
  double price = 0;
  QString currency;
  QString title, description;
};

/// A payment at the app store. It stays open there, also when the game ends, until the game closes
/// it. All but product and state proves the payment, and belongs in no log.
struct StorePurchase {
  enum class State : std::uint8_t {
    UnderWay,
    Purchased,
    Cancelled,
    Deferred,  // someone else has to allow it, or it is paid later
    NotAllowed,
    Failed,
    Removed,
  };

  QString productId;
  State state = State::UnderWay;
  QString transactionId;
  QString receipt;  // iOS
  QString signature, signedData;
  QString userName;  // Android: what the game gave when it asked for the purchase
};

/// What the app store answers. It doesn't say to which request.
struct StoreEvent {
  enum class Type : std::uint8_t {
    SetUp,
    SetUpFailed,
    ProductsLoaded,
    ProductsFailed,
    PurchasesUpdated,  // any purchases, at any time; also those of earlier runs
    PurchaseFailed,
    Consumed,
    ConsumeFailed,
    Finished,
    FinishFailed,
    PurchasesLoaded,
    PurchasesFailed,
  };
  enum class Code : std::uint8_t { None, Cancelled, Unavailable, UnknownProduct, AlreadyOwned };

  Type type = Type::SetUp;
  Code errorCode = Code::None;
  std::vector<Ref<StoreProduct>> products = {};
  std::vector<StorePurchase> purchases = {};

  QString typeName() const;
};

/// The device's app store. Each request is answered by `sigEvent`, never during the call, with one
/// of the two types that stand beside it. Nothing works before the set-up has succeeded.
class Store : public Object {
 public:
  enum class Kind : std::uint8_t { GooglePlay, AppStore };

  /// The system's store; on a desktop a `TestStore`.
  static Ref<Store> open();
  /// Null on a desktop.
  static inline Ref<Store> system;

  Signal<const StoreEvent&> sigEvent;

  /// The key is that with which Android's purchases are signed.
  virtual void start(Kind kind, const QString& publicKey) = 0;  // SetUp, SetUpFailed
  /// Those that the store doesn't know are left out.
  virtual void getProducts(const std::vector<QString>& ids) = 0;  // ProductsLoaded, ProductsFailed
  /// One piece. The store asks the player, for as long as he takes.
  virtual void makePurchase(const QString& productId,
                            const QString& userName) = 0;  // PurchasesUpdated, PurchaseFailed

  // Android.
  virtual void getPurchases() = 0;                          // PurchasesLoaded, PurchasesFailed
  virtual void consume(const StorePurchase& purchase) = 0;  // Consumed, ConsumeFailed

  // iOS.
  virtual std::vector<StorePurchase> pendingPurchases() const = 0;
  virtual void finish(const StorePurchase& purchase) = 0;  // Finished, FinishFailed
};
