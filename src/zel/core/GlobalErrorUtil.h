#pragma once

#include <functional>

#include "platform/base/Guard.h"
#include "platform/base/Value.h"

/// Takes every error that nothing else caught. The game goes on; the first few of a run are
/// reported to those who run the service, with the scene, what was touched last, and the device.
class GlobalErrorUtil {
 public:
  GlobalErrorUtil() = delete;

  /// How many errors of a run are looked at. Of the same one in a row only the first is reported.
  static inline int HANDLE_ERROR_LIMIT = 3;

  /// From now on, for the whole run.
  static void handle();
  static Value createLogObject(const UncaughtError& error);

  // What higher floors add. Without them nothing is sent, and no room is being visited.
  static void setSender(std::function<void(const Value& report)> send);
  static void setOwnerId(std::function<QString()> ownerId);
};
