#pragma once

#include "platform/base/Object.h"

/// Whoever holds what the player writes or arranges keeps one of these until it's sent or saved. So
/// does a page that awaits him back from the browser. As long as there is any, coming back from the
/// background doesn't start the game anew.
class UnsavedWork : public Object {
 public:
  UnsavedWork() { ++count_; }
  ~UnsavedWork() override { --count_; }

  static bool exists() { return count_ > 0; }

 private:
  static inline PerProgram<int> count_ = 0;
};
