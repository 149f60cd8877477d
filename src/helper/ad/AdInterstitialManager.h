#pragma once

#include <QDateTime>

#include "async/Futures.h"

/// The one gate for the ads that fill the screen between two others. It keeps the gap that the
/// server has set for the player, by the device's date.
class AdInterstitialManager {
 public:
  AdInterstitialManager() = delete;

  /// Fails for players who see no ads, and unless forced for those who are to load none ahead.
  static Future<> preload(bool forceLoad = false);
  /// Completes when the ad has gone, or at once when none is due or can be had; never fails.
  /// Forced, it doesn't mind the gap.
  static Future<> show(bool forced = false);
  /// None comes within so many seconds. A longer wait stays as it is.
  static void giveGrace(int seconds);

  /// When the last one closed.
  static inline PerProgram<QDateTime> lastShowDate = QDate(1970, 2, 1).startOfDay();
};
