#pragma once

#include "platform/display/ColorMatrix.h"

/// How things are darkened while they can't be touched.
class ColorTransformUtil {
 public:
  ColorTransformUtil() = delete;

  /// Normal colours.
  static constexpr ColorMatrix DEFAULT{};
  /// 1 is normal, 0.5 half as bright.
  static ColorMatrix createBrightnessTransform(double value) {
    return ColorMatrix::brightness(static_cast<float>(value));
  }
};
