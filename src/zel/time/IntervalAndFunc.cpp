/*
 * Adds elapsed time to a normal and a limited period and turns completed ones into a single call.
 */
#include "zel/time/IntervalAndFunc.h"

namespace {
/// Takes the whole periods out of the time that has gone by.
int takeWhole(double& pass, double interval) {
  if (pass < interval) return 0;
  double times = std::floor(pass / interval);
  pass -= times * interval;
  return static_cast<int>(times);
}
}  // namespace

bool IntervalAndFunc::tick(const Period& passed) {
  double seconds = passed.getMills() / 1000.0;
  int times = 0;
  if (limitedPeriod) {
    if (auto overlap = limitedPeriod->getOverlapPeriod(passed)) {
      limitedPass += overlap->getMills() / 1000.0;
      times = takeWhole(limitedPass, limitedInterval);
      // Time paid out by the limited period is taken back from the normal one. With 20 limited, 15
      // gone in both and 10 more: one call, and 5 remain in each.
      seconds -= times * limitedInterval;
    }
  }
  pass += seconds;
  times += takeWhole(pass, interval);
  if (times != 0) func(times);
  return times != 0;
}
