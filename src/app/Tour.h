#pragma once

#include <QString>

/// Plays the game by itself, without a window, and leaves numbered pictures: a new player's first
/// start, and a later one.
class Tour {
 public:
  Tour() = delete;
  /// Gives back what the program ends with.
  static int run(const QString& folder);
};
