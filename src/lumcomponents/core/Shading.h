#pragma once

#include "lumcomponents/core/Colour.h"
#include "platform/display/Paint.h"

/// The gradients that make the classic look's faces seem round.
class Shading {
 public:
  Shading() = delete;

  /// From `top` down over that height.
  static Paint down(double top, double height, std::vector<Paint::Stop> stops) {
    return Paint::linear({0, top}, {0, top + height}, std::move(stops));
  }
  /// One colour, with these amounts added at even distances from the top down.
  static Paint of(unsigned colour, std::initializer_list<int> amounts, double top, double height) {
    std::vector<Paint::Stop> stops;
    for (int amount : amounts) {
      stops.push_back({stops.size() / (amounts.size() - 1.0), Colour::lighten(colour, amount)});
    }
    return down(top, height, std::move(stops));
  }
};
