#pragma once

#include <QString>

/// The game's dice.
class RandomUtil {
 public:
  RandomUtil() = delete;

  /// Each whole number from `min` to `max` is as likely as the others.
  static int generateInt(int min, int max);
  /// As many letters from A to Z.
  static QString generateAsciiString(int length);

  /// From now on the same numbers come for the same seed.
  static void setSeed(unsigned seed);
};
