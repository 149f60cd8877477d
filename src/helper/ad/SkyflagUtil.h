#pragma once

#include "async/Future.h"

/// The offerwall: a vendor's page in the browser, on which the player earns K-money. The game only
/// sends him there; what he earns comes through the server.
class SkyflagUtil {
 public:
  SkyflagUtil() = delete;

  /// Opens the page that explains it, once the player is known.
  static void transitCushionScene();
  /// Completes when the player is back in the game. Until then, it opens nothing more.
  static Future<> showOfferwall();

  /// The device's advertising id; null without one, and when the player limits tracking. It is
  /// asked for once.
  static Future<QString> getIDFA();
};
