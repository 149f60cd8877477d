#pragma once

#include "platform/device/Attribution.h"

/// Tells the service that counts from where players come. Before `init`, and on a desktop, nobody
/// is told.
class AppsFlyerUtil {
 public:
  AppsFlyerUtil() = delete;

  /// The player is known, and his events can be told.
  static void init() {
    service_ = Attribution::system;
    if (service_) service_->start();
  }
  static void trackEvent(const QString& name, const ValueMap& parameters) {
    if (service_) service_->trackEvent(name, parameters);
  }
  /// Has the service check a purchase with the store, and count it.
  static void validateAndTrackInAppPurchase(const QString& publicKey, const QString& signature,
                                            const QString& purchaseData, const QString& price,
                                            const QString& currency, const ValueMap& parameters) {
    if (!service_) return;
    service_->validatePurchase({publicKey, signature, purchaseData, price, currency}, parameters);
  }

 private:
  static inline std::shared_ptr<Attribution> service_;
};
