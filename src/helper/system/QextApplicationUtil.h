#pragma once

#include "platform/base/Signal.h"

/// Follows on Android whether the game is in the background, and has it end there after a while.
/// The root's own handling, which stops frames and music, is apart from this.
class QextApplicationUtil {
 public:
  QextApplicationUtil() = delete;

  /// From now on. Once it listens, more calls change nothing.
  static void initialize();
  static bool isBackGround();
  static inline Signal<> sigBackground, sigForeground;
};
