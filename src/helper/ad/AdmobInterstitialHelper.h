#pragma once

#include "async/Futures.h"

/// Holds the network's one interstitial, which all units share.
class AdmobInterstitialHelper {
 public:
  AdmobInterstitialHelper() = delete;

  /// For as long as the network takes.
  static Future<> preload(const QString& unitId);
  /// Loads first if it has to, and keeps the game silent meanwhile. Completes when the ad has been
  /// dismissed; fails with "timeout" when it hasn't appeared after so many seconds.
  static Future<> show(const QString& unitId, int timeoutSeconds = 10);
  /// The network was disposed of.
  static void reset();

 private:
  static void init();
};
