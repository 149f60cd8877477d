#pragma once

#include "platform/base/Object.h"

/// In whose name game code runs just now. Whoever calls a callback puts one around it; they are
/// linked, since one callback may lead to another.
class CallScope {
 public:
  /// The caller holds the owner meanwhile.
  explicit CallScope(Object* owner) : owner(owner), outer(std::exchange(innermost_, this)) {}
  CallScope(const CallScope&) = delete;
  ~CallScope() { innermost_ = outer; }

  static const CallScope* innermost() { return innermost_; }

  Object* const owner;
  const CallScope* const outer;

 private:
  static inline PerProgram<const CallScope*> innermost_ = nullptr;
};
