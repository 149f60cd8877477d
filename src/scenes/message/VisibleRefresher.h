#pragma once

#include "platform/display/Node.h"

/// Hides those of a column of pictures that have scrolled off the screen. Its owner adds them from
/// the top down, and refreshes it while the column moves. The toolkit's lists need none: they draw
/// only what is seen.
class VisibleRefresher {
 public:
  /// Of one picture.
  explicit VisibleRefresher(double height) : height_(height) {}

  void addTarget(Ref<Node> target) { targets_.push_back(std::move(target)); }
  /// Measures only the pictures around those that showed last.
  void refresh();
  /// Measures all.
  void forceRefresh();
  void reset() { *this = VisibleRefresher(height_); }

 private:
  bool isOnScreen(int index) const;
  int count() const { return static_cast<int>(targets_.size()); }

  double height_;
  std::vector<Ref<Node>> targets_;
  int startPos_ = -1, endPos_ = -1;  // the ends of what showed; -1 while one is unknown
};
