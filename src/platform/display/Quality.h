#pragma once

/// How carefully shapes and pictures are drawn from now on. What is on screen already stays as it
/// is.
enum class Quality : unsigned char { Low, High };

/// Sets the quality, and puts the former one back when it goes.
class QualityGuard {
 public:
  explicit QualityGuard(Quality quality) : before_(current_) { current_ = quality; }
  ~QualityGuard() { current_ = before_; }
  QualityGuard(const QualityGuard&) = delete;
  QualityGuard& operator=(const QualityGuard&) = delete;

  static Quality current() { return current_; }

 private:
  static inline Quality current_ = Quality::High;
  Quality before_;
};
