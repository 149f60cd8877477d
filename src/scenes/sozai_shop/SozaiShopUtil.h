#pragma once

/// The rules of the material shop.
class SozaiShopUtil {
 public:
  SozaiShopUtil() = delete;

  /// A draw can be had for nothing, and the navigation bar says so.
  static bool visibleFreeSozaiBaloon() { return false; }  // To come.
};
