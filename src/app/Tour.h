#pragma once

#include <QString>

/// Plays the game by itself, without a window, and leaves pictures in a folder. Gives back what the
/// program ends with.
class Tour {
 public:
  Tour() = delete;
  /// A new player's first start, and later ones on three screens.
  static int play(const QString& folder);
  /// Each thing in the gallery, on the same screens.
  static int gallery(const QString& folder);
};
