#pragma once

#include "platform/base/Signal.h"

/// A strip along the top edge that isn't part of the game. Whoever shows and hides one tells it
/// here, and the whole game makes room.
class TopBanner {
 public:
  TopBanner() = delete;

  static inline Signal<double> sigShow;  // its height
  static inline Signal<> sigHide;
};
