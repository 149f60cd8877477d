#pragma once

/// The rules of the material shop.
class SozaiShopUtil {
 public:
  SozaiShopUtil() = delete;

  static constexpr int UNLOCK_LEVEL = 200;

  /// A draw can be had for nothing, and the navigation bar says so.
  static bool visibleFreeSozaiBaloon() { return false; }  // To come.
};
