#pragma once

#include "platform/art/View.h"

/// A hand that points to the left, again and again. Its tip reaches its origin.
class TutorialFingerLeft : public ViewOf<TutorialFingerLeft> {
 public:
  static constexpr auto File = "ui/guide/finger_left.svg";

  /// Points at the right end of a button of the same screen, and leaves its label free.
  void pointAt(const Node& button);
};
