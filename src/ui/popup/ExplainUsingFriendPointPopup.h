#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Explains what friend points are good for.
class ExplainUsingFriendPointPopup : public Popup {
 public:
  static bool isNecessaryShow() { return false; }          // To come.
  Future<> show() override { return Futures::success(); }  // To come.
};
