#pragma once

/// The game's tenth birthday.
class Anniv10thUtil {
 public:
  Anniv10thUtil() = delete;

  static bool isDuring();
  /// Fetches the photos and the music of its page, ahead of time.
  static void preload();
};
