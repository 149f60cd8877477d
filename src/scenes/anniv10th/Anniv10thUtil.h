#pragma once

/// The game's tenth birthday.
class Anniv10thUtil {
 public:
  Anniv10thUtil() = delete;

  static bool isDuring() { return false; }
  /// The pictures and the music of its rooms, ahead of time.
  static void preload() {}
};
