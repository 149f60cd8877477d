#pragma once

#include <cstdint>
#include <iterator>
#include <set>

/// Something under way that one may want to see finished first: outside the game's clock, such as a
/// download or a picture being decoded on another thread, or on it, such as a window sliding in.
class PendingWork {
 public:
  enum Kind { Outside, Movement };

  /// Works are numbered in the order in which they begin.
  using Number = std::uint64_t;

  explicit PendingWork(Kind kind) : kind_(kind), number_(++last_) { all_[kind_].insert(number_); }
  PendingWork(const PendingWork& other) : PendingWork(other.kind_) {}
  ~PendingWork() { all_[kind_].erase(number_); }
  PendingWork& operator=(const PendingWork&) = delete;

  /// How many are under way, or of those only the ones that began after that one.
  static int count(Kind kind, Number after = 0) {
    const auto& all = all_[kind];
    return static_cast<int>(std::distance(all.upper_bound(after), all.end()));
  }
  static Number last() { return last_; }

 private:
  // The main thread alone counts.
  static inline std::set<Number> all_[2];
  static inline Number last_ = 0;
  Kind kind_;
  Number number_;
};
