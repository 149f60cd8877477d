#pragma once

#include "platform/display/ColorMatrix.h"

/// Colour filters that screens share.
struct FilterUtil {
  /// A little darker, for what lies behind a window.
  static inline const ColorMatrix LIGHT_DARK_FILTER = ColorMatrix::brightness(0.75F);
};
