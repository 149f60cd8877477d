#pragma once

#include "async/Future.h"

/// Finds out whether the network is good enough for a video.
class NetworkUtil {
 public:
  NetworkUtil() = delete;

  /// The milliseconds that a small download took; -1 when it failed, brought something else or took
  /// too long. It never fails.
  static Future<int> checkNetworkSpeed(double timeoutSeconds = 10);
};
