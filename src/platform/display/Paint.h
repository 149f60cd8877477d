#pragma once

#include <vector>

#include "platform/display/Matrix.h"

/// What a shape is filled with, or its lines drawn with: a colour or a gradient.
struct Paint {
  struct Stop {
    double at;  // 0 to 1
    unsigned color;
    double alpha = 1;
  };
  enum class Kind : unsigned char { None, Color, Linear, Radial };
  enum class Spread : unsigned char { Pad, Repeat, Reflect };  // beyond the gradient's ends

  Kind kind = Kind::None;
  unsigned color = 0;
  double alpha = 1;
  std::vector<Stop> stops;
  QPointF from, to;  // radial: the focus and the centre
  double radius = 0;
  Spread spread = Spread::Pad;
  Matrix matrix;  // from the gradient's own space to the shape's

  static Paint none() { return {}; }
  static Paint solid(unsigned color, double alpha = 1) {
    return {.kind = Kind::Color, .color = color, .alpha = alpha};
  }
  static Paint linear(QPointF from, QPointF to, std::vector<Stop> stops,
                      Spread spread = Spread::Pad) {
    return {
        .kind = Kind::Linear, .stops = std::move(stops), .from = from, .to = to, .spread = spread};
  }
  static Paint radial(QPointF center, double radius, std::vector<Stop> stops,
                      Spread spread = Spread::Pad) {
    return {.kind = Kind::Radial,
            .stops = std::move(stops),
            .from = center,
            .to = center,
            .radius = radius,
            .spread = spread};
  }
};
