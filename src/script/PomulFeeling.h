#pragma once

#include "model/PerRun.h"

/// The creature's mood, which decides what it says and does by itself.
class PomulFeeling {
 public:
  PomulFeeling() = delete;

  enum Mood : int { NORMAL, CRY, OTIKOMI, NAYAMI };  // talk scripts set it by number
  static inline PerRun<int> current{NORMAL};
};
