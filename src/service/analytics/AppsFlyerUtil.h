#pragma once

#include "platform/device/Attribution.h"

/// Tells the service that counts from where players come. Before `init` nobody is told.
class AppsFlyerUtil {
 public:
  AppsFlyerUtil() = delete;

  /// The player is known, and his events can be told. The key comes from the settings file.
  static void init(const QString& devKey, const QString& appStoreId, int attUserAuthTimeout = 60);
  static void trackEvent(const QString& name, const Value& parameters = ValueMap{});
  static void validateAndTrackInAppPurchase(const QString& publicKey, const QString& signature,
                                            const QString& purchaseData, const QString& price,
                                            const QString& currency,
                                            const Value& additionalParameters = ValueMap{});

 private:
  static inline std::shared_ptr<Attribution> service_;
};
