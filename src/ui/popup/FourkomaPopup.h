#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Offers today's comic strip.
class FourkomaPopup : public Popup {
 public:
  Future<> show() override { return Futures::success(); }  // To come.
};
