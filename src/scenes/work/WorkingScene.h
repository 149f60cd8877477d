#pragma once

#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "scenes/common/PlainPage.h"

/// The creature at its job.
class WorkingScene : public PlainPlace {
 public:
  // To come.
  WorkingScene() : PlainPlace("バイト中") {}

  /// For a video.
  void fatigueRecovery() { FatigueFreeRecoveryHelper::freeRecovery(); }
  /// While a small jellyfish makes its offer the menu is away, and doesn't hide by itself.
  void hideMenuForOffer() {}    // To come.
  void showMenuAfterOffer() {}  // To come.
};
