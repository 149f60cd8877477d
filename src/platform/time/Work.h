#pragma once

/// Something under way that one may want to see finished first: outside the game's clock, such as a
/// download or a picture being decoded on another thread, or on it, such as a window sliding in.
class Work {
 public:
  enum Kind { Outside, Movement };

  explicit Work(Kind kind) : kind_(kind) { ++count_[kind_]; }
  Work(const Work& other) : Work(other.kind_) {}
  ~Work() { --count_[kind_]; }
  Work& operator=(const Work&) = delete;

  static int count(Kind kind) { return count_[kind]; }

 private:
  static inline int count_[2] = {};  // the main thread alone counts
  Kind kind_;
};
