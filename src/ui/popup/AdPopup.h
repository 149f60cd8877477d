#pragma once

#include "async/Futures.h"
#include "helper/ad/AdConfig.h"
#include "helper/ad/AdInterstitialManager.h"
#include "model/player/UserData.h"
#include "ui/popup/Popup.h"

/// An advertisement between two screens.
class AdPopup : public Popup {
 public:
  Future<> show() override {
    if (UserData::viewer()->isEnableHideAd() || !AdConfig::enabledInterstitialAd()) {
      return Futures::success();
    }
    return AdInterstitialManager::show().recover(this, [] {});
  }

 protected:
  void setUp() override { AdInterstitialManager::preload(); }
};
