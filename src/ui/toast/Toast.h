#pragma once

#include <QString>

/// Short notices in the lower left corner that go by themselves: "コピーしました". The newest
/// stands lowest, above a banner if there is one. They never get in the way of a touch.
class Toast {
 public:
  Toast() = delete;

  /// For so many seconds of frames, which stand still in the background.
  static void show(const QString& text, double life);
  static void allClear();
};
