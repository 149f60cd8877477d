#pragma once

#include "platform/stage/Stage.h"

/// Tells a tap on a control from a press that scrolls the page on which it lies. The finger takes
/// the control along, so that ends on it too, and it may even come back to where it began.
class PressTravel {
 public:
  /// A switch's knob is pushed sideways, which is no scrolling.
  explicit PressTravel(bool isPushedSideways = false) : isPushedSideways_(isPushedSideways) {}

  void begin() {
    from_ = Stage::get().pointerPlace();
    hasScrolled_ = false;
  }
  /// At each move, and at the end.
  void follow() {
    constexpr double LongestTap = 16;
    QPointF way = Stage::get().pointerPlace() - from_;
    double tap = isPushedSideways_ ? std::max(LongestTap, std::abs(way.x())) : LongestTap;
    hasScrolled_ |= std::abs(way.y()) > tap;
  }
  bool hasScrolled() const { return hasScrolled_; }

 private:
  QPointF from_;
  bool hasScrolled_ = false;
  bool isPushedSideways_;
};
