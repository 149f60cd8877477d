#pragma once

/// What the device's store sells for the game.
class PurchaseHelper {
 public:
  PurchaseHelper() = delete;

  struct Options {
    bool showLoadingIcon = true, showMessage = true, showError = true;
  };
  /// Loads the products once, so that the shop opens quickly. There is no store yet.
  static void getProducts(const Options&) {}
};
