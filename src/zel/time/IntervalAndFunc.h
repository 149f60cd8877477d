#pragma once

#include <functional>
#include <optional>

#include "zel/time/Period.h"

/// One periodic call of the game timer, with the time that has gone by towards its next one. Times
/// are in seconds.
struct IntervalAndFunc {
  double interval;
  std::function<void(int times)> func;
  double pass = 0;

  /// A window in which another period holds.
  std::optional<Period> limitedPeriod;
  double limitedInterval = 0;
  double limitedPass = 0;

  /// Moves on by that much of the game's time, and calls once for all periods that it completes.
  /// False when it completes none.
  bool tick(const Period& passed);
};
