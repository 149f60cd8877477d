#pragma once

#include <functional>
#include <vector>

/// Other threads that do work for which the caller waits, so it may use what the caller holds.
class Helpers {
 public:
  Helpers() = delete;

  /// Among how many it pays to share work.
  static int count();
  /// A helper does it himself.
  static void await(const std::function<void()>& work);
  /// Side by side, as far as there are cores. What one throws is thrown here, once all have ended.
  static void awaitAll(const std::vector<std::function<void()>>& works);

  /// Processor time, in ms, that the calling thread has spent so far, and that the slowest helper
  /// has spent whenever it waited. That is what a clock would show on an otherwise idle machine.
  static double busyMs();
};
