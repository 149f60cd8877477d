#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Offers a tired creature its free recovery.
class FatigueRecoveryPopup : public Popup {
 public:
  Future<> show() override { return Futures::success(); }  // To come.
};
