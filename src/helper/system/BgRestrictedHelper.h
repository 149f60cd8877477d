#pragma once

#include "async/Future.h"

class Container;

/// Android can keep the game from using data in the background, and then its messages don't reach
/// the player. This tells him, and how to change it.
class BgRestrictedHelper {
 public:
  BgRestrictedHelper() = delete;

  static bool isRestrected();
  static bool needShowHelp();
  /// Completes when the window is closed. With the box the player can switch this help off for
  /// good. The page with the details opens over the second container.
  static Future<> showHelp(Container& container, bool showCheckbox = true,
                           Container* infoContainer = nullptr);
  static void showDetailHelpWebPage(Container& container);
};
