#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Reminds the player of the day's present for looking at the contest's photos.
class PhotoBonusPopup : public Popup {
 public:
  Future<> show() override { return Futures::success(); }  // To come.
};
