#pragma once

/// The offerwall, for those who lead the player there.
class SkyflagUtil {
 public:
  SkyflagUtil() = delete;

  /// The page that explains it.
  static void transitCushionScene();
};
