#pragma once

#include "ui/popup/Popup.h"

/// Explains what friend points are good for, once on each device.
class ExplainUsingFriendPointPopup : public Popup {
 public:
  /// The player has more than he needs for a rest, and hasn't been told yet.
  static bool isDue();
  /// And he is at home.
  static bool isNecessaryShow();
  Future<> show() override;
};
