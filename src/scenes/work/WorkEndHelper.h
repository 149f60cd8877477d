#pragma once

/// Tells a player who is looking at some other screen that the job has just ended.
class WorkEndHelper {
 public:
  WorkEndHelper() = delete;

  /// Once, however often it is called.
  static void addWorkEndFunction();
  static void removeWorkEndFunction();
};
