#pragma once

#include <memory>

#include "platform/base/Value.h"

/// The phone's link to the service that counts from where players come. A desktop has none.
class Attribution {
 public:
  struct Account {
    QString devKey;  // a secret
    QString appStoreId, userId;
    int trackingWaitSeconds;  // for the player's consent, before anything is reported
  };
  struct Purchase {
    QString publicKey, signature, purchaseData, price, currency;
    QString parametersJson;
  };

  virtual ~Attribution() = default;

  virtual void start(const Account& account) = 0;
  virtual void trackEvent(const QString& name, const QString& parametersJson) = 0;
  virtual void trackPurchase(const Purchase& purchase) = 0;

  /// Null where there is none.
  static inline std::shared_ptr<Attribution> system;
};
