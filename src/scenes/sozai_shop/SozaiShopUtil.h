#pragma once

#include <QDateTime>

/// The rules of the material lottery that other screens ask for too.
class SozaiShopUtil {
 public:
  SozaiShopUtil() = delete;

  static constexpr int UNLOCK_LEVEL = 200;

  static bool unlockSozaiShop();
  /// When the shop's next day begins, by the game's clock.
  static QDateTime getNextShopRefreshDate();
  /// Today's free draw is on offer: in the player's first week, and later when it's switched on.
  static bool enableWatchVideo();
  /// The town and the navigation bar say so.
  static bool visibleFreeSozaiBaloon() { return unlockSozaiShop() && enableWatchVideo(); }
};
