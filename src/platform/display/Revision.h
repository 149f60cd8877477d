#pragma once

#include <cstdint>

/// Numbers the moments at which the tree was looked at. A node that changes takes the current
/// number, so whoever keeps a picture of it knows whether it's still good.
class Revision {
 public:
  static std::uint64_t current() { return current_; }
  /// Whoever has just looked at the tree calls this; changes from now on are newer.
  static std::uint64_t advance() { return current_++; }

 private:
  static inline std::uint64_t current_ = 1;
};
