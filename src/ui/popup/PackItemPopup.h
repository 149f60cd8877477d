#pragma once

#include "ui/popup/Popup.h"

/// The jellyfish offers the first of the store's packs, as often as that pack allows.
class PackItemPopup : public Popup {
 public:
  /// There is one that may be offered; asks no server.
  static bool isPackAvailable();
  Future<> show() override;
};
