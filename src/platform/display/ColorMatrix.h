#pragma once

#include <array>

/// Changes colours: each new channel is a weighted sum of the old ones plus an offset (0 to 255).
/// Rows are red, green, blue, alpha; columns red, green, blue, alpha, offset.
struct ColorMatrix {
  std::array<float, 20> m{1, 0, 0, 0, 0,  //
                          0, 1, 0, 0, 0,  //
                          0, 0, 1, 0, 0,  //
                          0, 0, 0, 1, 0};

  /// Multiplies red, green and blue: below 1 is darker.
  static ColorMatrix brightness(float value) {
    return {{value, 0, 0,     0, 0, 0, value, 0, 0, 0,  //
             0,     0, value, 0, 0, 0, 0,     0, 1, 0}};
  }
  /// The shape in one colour.
  static ColorMatrix silhouette(unsigned rgb) {
    return {{0, 0, 0, 0, float(rgb >> 16 & 255), 0, 0, 0, 0, float(rgb >> 8 & 255),  //
             0, 0, 0, 0, float(rgb & 255),       0, 0, 0, 1, 0}};
  }
  static ColorMatrix grey() {
    float t = 1 / 3.0f;
    return {{t, t, t, 0, 0, t, t, t, 0, 0, t, t, t, 0, 0, 0, 0, 0, 1, 0}};
  }

  bool isIdentity() const { return *this == ColorMatrix(); }
  /// First `inner`, then this.
  ColorMatrix operator*(const ColorMatrix& inner) const {
    ColorMatrix result;
    for (int row = 0; row < 4; ++row) {
      for (int column = 0; column < 5; ++column) {
        float sum = column == 4 ? m[row * 5 + 4] : 0;
        for (int k = 0; k < 4; ++k) sum += m[row * 5 + k] * inner.m[k * 5 + column];
        result.m[row * 5 + column] = sum;
      }
    }
    return result;
  }
  friend bool operator==(const ColorMatrix&, const ColorMatrix&) = default;
};
