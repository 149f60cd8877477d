#pragma once

/// Warns players whose phone is nearly full: the game may then end by itself or not start again.
class StatfsUtil {
 public:
  StatfsUtil() = delete;

  /// Always false on a desktop, and where the free space is unknown.
  static bool isLowCapacity();
  static void alertLowCapacity();
};
