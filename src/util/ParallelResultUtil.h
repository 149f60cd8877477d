#pragma once

#include <vector>

#include "platform/base/Object.h"

class ParallelResult;

/// Outcomes of things that were loaded together, in words.
class ParallelResultUtil {
 public:
  ParallelResultUtil() = delete;

  /// A line for each that failed.
  static QString toString(const std::vector<Ref<ParallelResult>>& results);
};
