#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// An advertisement between two screens.
class AdPopup : public Popup {
 public:
  Future<> show() override { return Futures::success(); }  // To come.
};
