#pragma once

#include <functional>

#include "platform/base/ClassInfo.h"

/// Ends the game when it has been in the background for long, so that the next start is a fresh
/// one. Android alone has it; a desktop program that closes by itself would surprise its user.
class AppTerminater : public Object {
 public:
  static constexpr qint64 TIME = 3 * 60 * 1000;  // ms on the device's clock

  static AppTerminater& instance();

  /// The player is being sent to the browser and comes back: the next `start` doesn't count.
  bool blockAtOnce = false;

  void start();
  void finish();

  /// Ends the program now, on any system.
  static void exit();
  /// What ends the program.
  static void setExit(std::function<void()> exit);

 private:
  void check();

  qint64 startTime_ = 0;
};
