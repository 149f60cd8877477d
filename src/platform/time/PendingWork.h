#pragma once

/// Something under way that one may want to see finished first: outside the game's clock, such as a
/// download or a picture being decoded on another thread, or on it, such as a window sliding in.
class PendingWork {
 public:
  enum Kind { Outside, Movement };

  explicit PendingWork(Kind kind) : kind_(kind) { ++count_[kind_]; }
  PendingWork(const PendingWork& other) : PendingWork(other.kind_) {}
  ~PendingWork() { --count_[kind_]; }
  PendingWork& operator=(const PendingWork&) = delete;

  static int count(Kind kind) { return count_[kind]; }

 private:
  static inline int count_[2] = {};  // the main thread alone counts
  Kind kind_;
};
