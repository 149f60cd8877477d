#pragma once

#include <QStringList>
#include <iterator>

/// The game's dice.
class RandomUtil {
 public:
  RandomUtil() = delete;

  /// Each whole number from `min` to `max` is as likely as the others.
  static int generateInt(int min, int max);
  /// Each of these, of which there must be some, is as likely as the others.
  template <class List = QStringList>
  static auto oneOf(const List& list) {
    return list[generateInt(0, static_cast<int>(std::ssize(list)) - 1)];
  }
  /// As many letters from A to Z.
  static QString generateAsciiString(int length);

  /// From now on the same numbers come for the same seed.
  static void setSeed(unsigned seed);
};
