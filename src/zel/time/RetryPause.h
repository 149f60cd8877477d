#pragma once

#include <algorithm>
#include <cmath>

#include "zel/util/RandomUtil.h"

/// How long to wait before asking a server again that has failed so many times in a row. Mostly it
/// has failed all players together: they mustn't keep it down, nor come back all at once.
class RetryPause {
 public:
  RetryPause() = delete;

  /// About twice as long as the one before, from `first` up to `most` seconds.
  static double seconds(int failures, double first, double most) {
    double longest = std::min(most, std::ldexp(first, std::max(0, failures - 1)));
    return longest * RandomUtil::generateInt(500, 1000) / 1000;
  }
};
