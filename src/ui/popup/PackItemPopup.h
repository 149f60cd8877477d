#pragma once

#include "async/Futures.h"
#include "ui/popup/Popup.h"

/// Offers the first of the store's packs.
class PackItemPopup : public Popup {
 public:
  /// There is one that may be offered; asks no server.
  static bool isPackAvailable() { return false; }          // To come.
  Future<> show() override { return Futures::success(); }  // To come.
};
