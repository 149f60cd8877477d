#pragma once

#include <QSize>
#include <QString>

/// Plays the game by itself, without a window, and leaves pictures in a folder. Gives back what the
/// program ends with.
class Tour {
 public:
  Tour() = delete;

  static constexpr QSize Screens[] = {{960, 640}, {1024, 768}, {1408, 640}};

  /// A new player's first start, and later ones on three screens. With the files of somebody who
  /// has played already, only the later ones.
  static int play(const QString& folder, const QString& data);
  /// For whatever plays by itself and has reached the opening room: gives the player names, ends
  /// his opening on the server, and goes to his home.
  static void skipOpening();
};
