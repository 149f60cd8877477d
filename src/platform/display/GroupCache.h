#pragma once

#include "platform/display/Raster.h"

/// The finished picture of a node that is drawn as one: with filters, or behind a mask of any
/// shape.
struct GroupCache {
  Raster raster;
  std::uint64_t builtAt = 0;
  Matrix mask;  // where the mask stood
};
