#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Suggests to a new player that he make friends.
class AddFriendPopup : public Popup {
 public:
  Future<> show() override { return Futures::success(); }  // To come.
};
