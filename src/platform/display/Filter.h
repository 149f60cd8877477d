#pragma once

#include "platform/display/ColorMatrix.h"

/// An effect on a node and everything in it, drawn as one picture. Lengths are in the node's own
/// units and grow with it.
struct Filter {
  enum class Kind : unsigned char { Blur, Glow, Color };

  Kind kind = Kind::Blur;
  double blurX = 0, blurY = 0;
  int passes = 2;      // 1 low, 2 medium, 3 high quality
  unsigned color = 0;  // of the glow
  double alpha = 1;
  double strength = 1;  // above 1 the glow gets a harder edge
  double offsetX = 0, offsetY = 0;
  ColorMatrix matrix;

  static Filter blur(double x, double y, int passes = 2) {
    return {.kind = Kind::Blur, .blurX = x, .blurY = y, .passes = passes};
  }
  /// Light around the shape; a strong one is an outline.
  static Filter glow(unsigned color, double alpha, double blur, double strength, int passes = 2) {
    return {.kind = Kind::Glow,
            .blurX = blur,
            .blurY = blur,
            .passes = passes,
            .color = color,
            .alpha = alpha,
            .strength = strength};
  }
  static Filter shadow(double offsetX, double offsetY, double blur, unsigned color, double alpha) {
    return {.kind = Kind::Glow,
            .blurX = blur,
            .blurY = blur,
            .color = color,
            .alpha = alpha,
            .offsetX = offsetX,
            .offsetY = offsetY};
  }
  static Filter colors(const ColorMatrix& matrix) {
    return {.kind = Kind::Color, .matrix = matrix};
  }

  friend bool operator==(const Filter&, const Filter&) = default;
};
