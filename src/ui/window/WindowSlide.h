#pragma once

#include "async/Tween.h"

class Container;

/// The way of a window with buttons into the screen and out of it, up or down. The buttons take
/// touches only while it stands:
///
///     WindowSlide::in(*window, 0.4, 35).then(this, &Help::onArrived);
class WindowSlide {
 public:
  WindowSlide() = delete;

  static Future<> in(Container& window, double seconds, double toY, Ease ease = Ease::QuadOut);
  /// Its owner takes it off the stage.
  static Future<> out(Container& window, double seconds, double toY, Ease ease = Ease::QuadOut);
  static void setTouchable(Container& window, bool touchable);
};
