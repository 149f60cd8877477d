#pragma once

#include <memory>

#include "platform/base/Value.h"

/// The phone's link to the service that counts from where players come. A desktop has none.
class Attribution {
 public:
  struct Purchase {
    QString publicKey, signature, signedData, price, currency;
  };

  virtual ~Attribution() = default;

  virtual void start() = 0;
  virtual void trackEvent(const QString& name, const ValueMap& parameters) = 0;
  virtual void validatePurchase(const Purchase& purchase, const ValueMap& parameters) = 0;

  /// Null where there is none.
  static inline std::shared_ptr<Attribution> system;
};
