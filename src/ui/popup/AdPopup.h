/*
 * Preloads an interstitial during set-up.
 */
#pragma once

#include "helper/ad/AdInterstitialManager.h"
#include "ui/popup/Popup.h"

/// An advertisement between two screens.
class AdPopup : public Popup {
 public:
  Future<> show() override {
    // An advertisement that fails counts as over, which keeps the promise that a popup never
    // fails.
    return AdInterstitialManager::show().recover(this, [] {});
  }

 protected:
  void setUp() override { AdInterstitialManager::preload(); }
};
