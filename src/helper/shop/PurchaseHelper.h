#pragma once

#include "async/Future.h"
#include "model/shop/Products.h"

class ChangeValues;

/// Keeps the list of what the device's store sells, and sees to it that what was paid there is
/// credited. Screens ask here, never the service.
class PurchaseHelper {
 public:
  PurchaseHelper() = delete;

  /// Whether the player is told of an inquiry that brings nothing, and of a failed fetch.
  enum class Notices : std::uint8_t { All, None };

  /// Fetched once, without the busy screen; who asks meanwhile shares that fetch. Each success also
  /// starts a `restore`, unless one is running.
  static Future<Ref<Products>> getProducts(Notices notices = Notices::All);
  /// Null until a fetch has succeeded. It never asks the server.
  static Ref<Products> getProductsSoon();

  /// The store has such inquiries, and none is running.
  static bool canRestore();
  /// Has what was paid and never credited, credited now. A failure shows nothing.
  static Future<Ref<ChangeValues>> restore(bool showMessage = true);

  /// In a moment, takes the banners away if the player has bought them away.
  static void checkRemoveAd();
};
