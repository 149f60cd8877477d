#pragma once

/// What guests say and do.
// To come.
class GuestScripts {
 public:
  GuestScripts() = delete;

  /// The player looks back on a talk that he has had, and nothing of it counts again.
  static inline bool runFromMemoryScene = false;
};
