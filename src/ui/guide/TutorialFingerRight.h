#pragma once

#include "platform/art/View.h"

/// A hand that points to the right, again and again. Its tip reaches (68, 20).
class TutorialFingerRight : public ViewOf<TutorialFingerRight> {
 public:
  static constexpr auto File = "ui/guide/finger_right.svg";

  /// Above all screens, beside the friends' button of the navigation bar.
  void pointAtFriends();

 private:
  void place();
};
