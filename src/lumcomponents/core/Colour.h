#pragma once

#include <algorithm>
#include <vector>

using Colours = std::vector<unsigned>;

/// Arithmetic on colours of the form 0xRRGGBB. A higher byte is ignored.
class Colour {
 public:
  Colour() = delete;

  static constexpr int limit(int n, int hi, int lo) { return std::clamp(n, lo, hi); }
  /// Adds the amount to red, green and blue, so a positive one makes the colour lighter.
  static constexpr unsigned darken(unsigned colour, int amount = -64) {
    unsigned result = 0;
    for (int shift : {16, 8, 0}) result |= limit(byte(colour, shift) + amount, 255, 0) << shift;
    return result;
  }
  static constexpr unsigned lighten(unsigned colour, int amount = 16) {
    return darken(colour, amount);
  }
  /// That entry of a `background`, or the usual colour where the list is shorter.
  static unsigned entry(const Colours& colours, size_t index, unsigned usual) {
    return index < colours.size() ? colours[index] : usual;
  }
  /// The brightness, from 0 to 1.
  static constexpr double power(unsigned colour) {
    return (byte(colour, 16) + byte(colour, 8) + byte(colour, 0)) / 765.0;
  }
  static constexpr int byte(unsigned colour, int shift) { return colour >> shift & 0xFF; }
};
